import { useEffect, useRef, useState } from 'react'
import { useLatest } from '@/components/hooks/useLatest'
import { useReturn } from '@/components/hooks/useReturn'
import { useLoad } from '@/components/loading/useLoad'
import { keyValue } from '@/platform/keyValue'
import { onAccountReset } from '@/services/account/accountData'
import { type BabyRecord, fetchBabyList } from '@/services/rest/feeding'
import { showRefusal } from '@/services/toast'

const LAST = 'last_baby'
/** Whom somebody has chosen last, on whatever page. */
let lastId: BabyRecord['id'] | undefined
/** The last answer's babies: the next page shows them until its own answer comes. */
let known: BabyRecord[] | undefined
onAccountReset(() => {
  lastId = known = undefined
})
export const knownBabies = () => known

/** Requests the account's babies; a failure always has a message. */
export async function loadBabies() {
  lastId ??= Number(await keyValue.getItem(LAST).catch(() => null)) || undefined
  const answer = await fetchBabyList()
  known = answer.success ? answer.data : undefined
  return answer.success ? answer : { ...answer, message: answer.message || '获取宝宝列表失败' }
}

/**
 * Whose records are seen: the chosen baby, also one that is listed only later; else whoever was seen before, the one
 * that was asked for, whom another page has shown last, or the first.
 */
export function useChosenBaby(babies: BabyRecord[], wantedId?: BabyRecord['id']) {
  const [chosenId, setChosenId] = useState(wantedId)
  const seenId = useRef<BabyRecord['id']>(undefined)
  const baby = [chosenId, seenId.current, wantedId, lastId]
    .map((id) => babies.find((one) => one.id === id))
    .concat(babies)
    .find(Boolean)
  useEffect(() => {
    if (baby) seenId.current = baby.id
  }, [baby?.id])
  const choose = (id: BabyRecord['id']) => {
    setChosenId(id)
    lastId = id
    keyValue.setItem(LAST, `${id}`).catch(console.warn)
  }
  return { baby, choose }
}

/**
 * The babies of a page, anew at each return, and the one it shows. Until `babies` are there, `<LoadState of={…}>` tells
 * how it stands; a list that doesn't come again leaves babies and choice as they are.
 */
export function useBabies(wantedId?: BabyRecord['id']) {
  const listing = useRef<ReturnType<typeof loadBabies>>(undefined)
  const {
    data: babies,
    state,
    load,
  } = useLoad(
    async () => {
      listing.current = loadBabies()
      const answer = await listing.current
      // As long as the page has babies to show, no banner: right after "saved" it would look as if nothing was saved.
      if (!answer.success && !babies) showRefusal(answer, answer.message ?? '')
      return answer
    },
    '',
    known,
  )
  useReturn(load)
  const chosen = useChosenBaby(babies ?? NONE, wantedId)
  const shownId = useLatest(chosen.baby?.id)
  useEffect(
    () => () => {
      shownId.current = undefined
    },
    [],
  )
  /** For late answers: whether the page is there and still shows this baby, who wasn't deleted on another one. */
  const isStill = async (id?: BabyRecord['id']) => {
    const listed = await listing.current
    const isDeleted = listed?.success && !listed.data?.some((one) => one.id === id)
    return !isDeleted && shownId.current === id
  }
  return { babies, state, load, isStill, ...chosen }
}

const NONE: BabyRecord[] = []
