/** The colours of a panel. */
export interface Look {
  isDark: boolean
  ground: string
  surface: string
  /** Background of selected options and round buttons. */
  raised: string
  text: string
  soft: string
  accent: string
  onAccent: string
  /** The accent colour for text, with enough contrast. */
  lit: string
  /** A weaker accent, for areas that stay lit for long. */
  ember: string
  dim: string
  alarm: string
  shade: string
}

export const light: Look = {
  isDark: false,
  ground: '#F4F4F5',
  surface: '#fff',
  raised: '#FFF1E6',
  text: '#54565A',
  soft: '#6B6663',
  accent: '#F08A57',
  onAccent: '#2B1B12',
  lit: '#9D430E',
  ember: '#F6B48F',
  dim: '#E7DED7',
  alarm: '#B83C27',
  shade: 'rgba(43, 27, 18, 0.45)',
}

/** For dark rooms: warm colours, and none brighter than necessary. */
export const dark: Look = {
  isDark: true,
  ground: '#17120F',
  surface: '#251D18',
  raised: '#382B23',
  text: '#E9D6C7',
  soft: '#A8927F',
  accent: '#E08A5B',
  onAccent: '#1F130B',
  lit: '#E08A5B',
  ember: '#4A3024',
  dim: '#3B2E26',
  alarm: '#E5705A',
  shade: 'rgba(0, 0, 0, 0.6)',
}
