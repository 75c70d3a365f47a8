/** For a dark room: warm, and nothing brighter than it must be. */
export const colours = {
  ground: '#17120F',
  surface: '#251D18',
  raised: '#382B23',
  text: '#E9D6C7',
  soft: '#A8927F',
  accent: '#E08A5B',
  onAccent: '#1F130B',
  dim: '#3B2E26',
}
