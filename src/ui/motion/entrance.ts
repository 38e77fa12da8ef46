/** The theme's entrance curve, for the Web Animations API, which knows no CSS variables. */
export const ENTRANCE_EASING = 'cubic-bezier(0.215, 0.61, 0.355, 1)';
const RISE_PX = 18;

/** Lets the element fade in while it rises into its place. Until its turn comes it is invisible. */
export function animateEntrance(
  element: HTMLElement,
  timing: { readonly duration: number; readonly delay?: number },
): Animation {
  return element.animate(
    { opacity: [0, 1], transform: [`translateY(${RISE_PX}px)`, 'none'] },
    { ...timing, easing: ENTRANCE_EASING, fill: 'backwards' },
  );
}
