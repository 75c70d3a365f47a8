import dayjs from 'dayjs'
import { useEffect, useState } from 'react'
import { useForeground } from '@/components/hooks/useForeground'
import { useRefocus } from '@/components/hooks/useRefocus'
import { useDeletion } from '@/components/loading/useDeletion'
import { useLoad } from '@/components/loading/useLoad'
import { usePages } from '@/components/loading/usePages'
import type { RecordKind } from '@/config/events'
import type { ScreenProps } from '@/screens/screenProps'
import { onAccountReset } from '@/services/account/accountData'
import type { RequestResult } from '@/services/request/types'
import type { SyncDevice } from '@/services/rest/pumping'
import { showServerMessage } from '@/services/toast'
import type { RecordPage } from '@/stores/PagedList'
import { type DateRange, type DateType, wholePeriod } from './dateRange'

/** What a form hands over after it has added a record; `babyId` is the baby that was fed. */
export type HomeProps = ScreenProps<{ manualRecordAdded: boolean; babyId: number }>

/** The last answers of `useSources`, which the next visit begins with. */
const lastAnswers = new Map<RecordKind, unknown>()
onAccountReset(() => lastAnswers.clear())

/**
 * Loads what a page needs before it can request records, such as the babies and appliances. `update` adds to the last
 * visit's answer what other pages have loaded since.
 */
export function useSources<T extends { hasRecords: boolean }>(
  kind: RecordKind,
  { navigation, route }: HomeProps,
  ask: () => Promise<RequestResult<T>>,
  update = (last: T): T | undefined => last,
) {
  const [lastAnswer] = useState(() => {
    const last = lastAnswers.get(kind) as T | undefined
    return last && update(last)
  })
  const sources = useLoad<T>(
    async () => {
      const answer = await ask()
      if (!answer.success) showServerMessage(answer)
      return answer
    },
    '',
    lastAnswer,
  )
  useEffect(() => void lastAnswers.set(kind, sources.data), [sources.data])
  useRefocus(sources.load)
  const isAdded = !!route.params?.manualRecordAdded
  useEffect(() => {
    if (!isAdded) return
    navigation.setParams({ manualRecordAdded: undefined })
    if (sources.data) sources.set({ ...sources.data, hasRecords: true })
  }, [isAdded])
  return sources
}

/** Serial numbers of the appliances whose records count: the synchronised ones, or all if there are none. */
export function countedAmong(devices: SyncDevice[]) {
  const synced = devices.filter((device) => device.synced)
  return (synced.length ? synced : devices).map(({ sno }) => sno)
}

/** A failed answer with a message for the user: the server's or, without one, `otherwise`. */
export const failure = (answer: RequestResult, otherwise = ''): RequestResult<never> => ({
  code: answer.code,
  isStale: answer.isStale,
  success: false,
  message: answer.message || otherwise,
})

type Item = Record<string, unknown>
interface Options<R> {
  kind: RecordKind
  /** Id of the baby, or 'own' for pumpings. A change empties the list; without it nothing is requested. */
  whose: number | 'own' | undefined
  /** Serial numbers of the appliances whose records are listed. */
  snoList: string[]
  /** Requests one page of the records between two times in milliseconds. */
  ask: (
    about: { startTime: number; endTime: number; snoList: string[] },
    page: number,
    size: number,
  ) => Promise<RequestResult<RecordPage<Item>>>
  parse: (item: Item) => R
  dateType: DateType
  date: DateRange
  /** Whether the list's tab is selected. */
  isShown: boolean
  remove: (record: R) => Promise<RequestResult>
  onDeleted: () => void
}

/** The records of the chosen period, reloaded whenever the page comes into focus. */
export function useRecords<R extends { id: number }>(options: Options<R>) {
  const { kind, whose, snoList, dateType, date, isShown, onDeleted } = options
  const list = usePages<R>({
    kind,
    ask: async (page, size, matters) => {
      const { start, end } = wholePeriod(dateType, date.start)
      const about = { startTime: start.valueOf(), endTime: end.valueOf(), snoList }
      const answer = await options.ask(about, page, size)
      if (!answer.success && matters()) showServerMessage(answer, '获取记录失败')
      const { records = [], pages = 1, total } = answer.data ?? {}
      return { ...answer, data: { records: records.map(options.parse), pages, total } }
    },
    whose,
    which: [dateType, date.start.valueOf(), date.end.valueOf(), ...snoList].join(),
    isShown,
  })
  // Somebody else may have fed the baby meanwhile, and a list without that looks complete. On a new day `which` changes,
  // which also reloads the list.
  useForeground(() => {
    if (isShown && whose !== undefined && dayjs().isBefore(date.end)) void list.load(true)
  })
  const deletion = useDeletion({
    list,
    remove: async (record) => {
      const answer = await options.remove(record)
      return { ...answer, success: answer.success && !!answer.data }
    },
    onDeleted,
  })
  return { list, ...deletion }
}
