/** Splits a path into its names. Refuses "..", since archives and servers also give paths. */
export function namesOf(path: string): string[] {
  const names = path.split(/[/\\]/).filter((name) => name !== '' && name !== '.')
  if (names.includes('..')) throw new Error(`The path "${path}" leads out of the documents folder`)
  return names
}

/** Free bytes below which a phone counts as full. */
export const LEAST_ROOM = 20e6
