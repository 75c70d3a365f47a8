/** 999, 1.2k, 12k */
export function formatCommunityCount(count: number) {
  // Values below 1000 stay whole; 12,345 loses its decimals: 12k.
  if (count < 1000) return String(count)
  return `${(count / 1000).toFixed(count < 10_000 ? 1 : 0)}k`
}
