/** For a dark room: warm, and nothing brighter than it must be. */
export const colours = {
  ground: '#17120F',
  surface: '#251D18',
  raised: '#382B23',
  text: '#E9D6C7',
  soft: '#A8927F',
  accent: '#E08A5B',
  onAccent: '#1F130B',
  /** Under something lit, where the accent itself would be too bright for long. */
  ember: '#4A3024',
  dim: '#3B2E26',
}
