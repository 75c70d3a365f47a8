/** Distances that all pages share. */
export const rhythm = {
  /** From the side of the screen to what stands on the page. */
  side: 20,
  /** Between two cards. */
  gap: 12,
  /** The corners of a card. */
  corner: 20,
  /** Between a heading and what ends above it. */
  aboveHeading: 20,
  /** Between a heading and its cards. */
  belowHeading: 10,
  /** A heading begins a little further in than its cards. */
  headingInset: 4,
}
