/** The colours of the panel whose menu it is. */
export interface MenuLook {
  ground: string
  surface: string
  text: string
  soft: string
  accent: string
  onAccent: string
  alarm: string
  shade: string
}

export const light: MenuLook = {
  ground: '#F4F4F5',
  surface: '#fff',
  text: '#54565A',
  soft: '#6B6663',
  accent: '#F08A57',
  onAccent: '#2B1B12',
  alarm: '#B83C27',
  shade: 'rgba(0,0,0,0.4)',
}

/** For panels that are used in the dark. */
export const dark: MenuLook = {
  ground: '#17120F',
  surface: '#251D18',
  text: '#E9D6C7',
  soft: '#A8927F',
  accent: '#E08A5B',
  onAccent: '#1F130B',
  alarm: '#E5705A',
  shade: 'rgba(0,0,0,0.6)',
}
