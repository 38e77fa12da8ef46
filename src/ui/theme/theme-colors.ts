/** The app's colours for canvas painters and computed styles. `theme.css` holds the same values as variables. */
export const themeColors = {
  pageBackground: '#101318',
  surface: '#1b2229',
  surfaceRaised: '#222b33',
  sheetSurface: '#151a20',
  outline: '#343d46',
  outlineStrong: '#4a5663',
  textPrimary: '#f4f5f7',
  textSecondary: '#a7b0bc',
  textDim: '#6e7b87',
  accent: '#b6e65b',
  accentDeep: '#8fbf3a',
  onAccent: '#0b0f0a',
  danger: '#ff4d6d',
  gold: '#f5b740',
  urgent: '#ff6b81',
} as const;
