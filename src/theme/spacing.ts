/** Distances that all pages share. */
export const spacing = {
  /** Between the side of the screen and the page's content. */
  side: 20,
  /** Between two cards. */
  gap: 12,
  /** The corners of a card. */
  corner: 20,
  /** Between a heading and the content above it. */
  aboveHeading: 20,
  /** Between a heading and its cards. */
  belowHeading: 10,
  /** Distance by which a heading is indented against its cards. */
  headingInset: 4,
}
