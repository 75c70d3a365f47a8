import { useEffect, useRef, useState } from 'react'
import { useLatest } from '@/components/hooks/useLatest'
import { useRefocus } from '@/components/hooks/useRefocus'
import { useLoad } from '@/components/loading/useLoad'
import { keyValue } from '@/platform/keyValue'
import { onAccountReset } from '@/services/account/accountData'
import { type BabyRecord, fetchBabyList } from '@/services/rest/feeding'
import { showServerMessage } from '@/services/toast'

const LAST = 'last_baby'
/** The baby that was chosen last, on any page. */
let lastId: BabyRecord['id'] | undefined
/** The babies of the last answer: the next page shows them until its own answer comes. */
let lastBabies: BabyRecord[] | undefined
onAccountReset(() => {
  lastId = lastBabies = undefined
})
export const knownBabies = () => lastBabies

/** Requests the account's babies; a failure always has a message. */
export async function loadBabies() {
  lastId ??= Number(await keyValue.getItem(LAST).catch(() => null)) || undefined
  const answer = await fetchBabyList()
  lastBabies = answer.success ? answer.data : undefined
  return answer.success ? answer : { ...answer, message: answer.message || '获取宝宝列表失败' }
}

/**
 * The baby whose records a page shows. The first of these that is in the list: the one chosen here, the one shown
 * before, `wantedId`, the one chosen last on any page, the first baby.
 */
export function useChosenBaby(babies: BabyRecord[], wantedId?: BabyRecord['id']) {
  const [chosenId, setChosenId] = useState(wantedId)
  const previousId = useRef<BabyRecord['id']>(undefined)
  const baby = [chosenId, previousId.current, wantedId, lastId]
    .map((id) => babies.find((one) => one.id === id))
    .concat(babies)
    .find(Boolean)
  useEffect(() => {
    if (baby) previousId.current = baby.id
  }, [baby?.id])
  const choose = (id: BabyRecord['id']) => {
    setChosenId(id)
    lastId = id
    keyValue.setItem(LAST, `${id}`).catch(console.warn)
  }
  return { baby, choose }
}

/**
 * The babies for a page, requested again at each return to it, and the one that it shows. Until `babies` are there,
 * `<LoadState of={…}>` shows the spinner or the failure. A failed reload keeps the babies and the choice.
 */
export function useBabies(wantedId?: BabyRecord['id']) {
  const lastRequest = useRef<ReturnType<typeof loadBabies>>(undefined)
  const {
    data: babies,
    state,
    load,
  } = useLoad(
    async () => {
      lastRequest.current = loadBabies()
      const answer = await lastRequest.current
      // As long as the page has babies to show, no banner: right after "saved" it would look as if nothing was saved.
      if (!answer.success && !babies) showServerMessage(answer)
      return answer
    },
    '',
    lastBabies,
  )
  useRefocus(load)
  const chosen = useChosenBaby(babies ?? NONE, wantedId)
  const shownId = useLatest(chosen.baby?.id)
  useEffect(
    () => () => {
      shownId.current = undefined
    },
    [],
  )
  /** For late answers: whether the page is open and still shows this baby, and the baby hasn't been deleted. */
  const isStill = async (id?: BabyRecord['id']) => {
    const latestAnswer = await lastRequest.current
    const isDeleted = latestAnswer?.success && !latestAnswer.data?.some((one) => one.id === id)
    return !isDeleted && shownId.current === id
  }
  return { babies, state, load, isStill, ...chosen }
}

const NONE: BabyRecord[] = []
