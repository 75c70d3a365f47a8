/** Distances that all pages share. */
export const rhythm = {
  /** From the side of the screen to what stands on the page. */
  side: 16,
  /** Between two cards. */
  gap: 12,
  /** The corners of a card. */
  corner: 16,
}
