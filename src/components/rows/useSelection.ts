import { useState } from 'react'

/** The ids that are picked of `all`. One that disappears from `all` is no longer picked. */
export function useSelection<I>(all: readonly I[], first: readonly I[] = []) {
  const [chosen, choose] = useState(first)
  const picked = chosen.filter((id) => all.includes(id))
  const isAll = (some = all) => some.every((id) => picked.includes(id))
  return {
    picked,
    isAll,
    toggle: (id: I) => choose(picked.includes(id) ? picked.filter((other) => other !== id) : [...picked, id]),
    toggleAll: (some = all) =>
      choose(isAll(some) ? picked.filter((id) => !some.includes(id)) : [...new Set([...picked, ...some])]),
    clear: () => choose([]),
    /** Ids that have disappeared from `all` won't be picked again should they come back. */
    dropMissing: () => choose(picked),
  }
}
