export const rangeValue = ({ value, min = 20, max = 100 }: { value: number; min?: number; max?: number }) =>
  value < min ? min : value > max ? max : value

/** Equal length, and every entry of `a` has a counterpart in `b`. */
export const compareArrayIsSame = <A, B>(
  a: readonly A[],
  b: readonly B[],
  isEqual: (a: A, b: B) => boolean,
) => a.length === b.length && a.every((one) => b.some((other) => isEqual(one, other)))

/** Every field of `a` stands in `b` with the same value; further fields of `b` don't matter. */
export const compareObject = (a: object, b: object) =>
  Object.entries(a).every(([key, value]) => Object.hasOwn(b, key) && (b as typeof a)[key as never] === value)
