/** The fonts of every screen. A text that asks for one first is drawn twice: in another font, and again in its own. */
const FONTS = ['400 16px Inter', '700 16px Montserrat'];

/** Once the first screen is drawn, so that no later one has to wait. */
export function loadFonts(): void {
  for (const font of FONTS) void document.fonts.load(font).catch(() => {});
}
