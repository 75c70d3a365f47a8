import type { Dayjs } from 'dayjs'
import { useEffect, useState } from 'react'
import { useRecordChanges } from '@/components/hooks/useRecordChanges'
import { useDeletion } from '@/components/loading/useDeletion'
import { useLoad } from '@/components/loading/useLoad'
import { usePages } from '@/components/loading/usePages'
import type { RecordKind } from '@/config/events'
import { keyValue } from '@/platform/keyValue'
import type { ScreenProps } from '@/screens/screenProps'
import { onAccountReset } from '@/services/account/accountData'
import { id, listOf, type ReadAs, record, text } from '@/services/request/readers'
import type { RequestResult } from '@/services/request/types'
import type { SyncDevice } from '@/services/rest/pumping'
import { showServerMessage } from '@/services/toast'
import type { PageOf } from '@/stores/PagedList'
import { type DateRange, type DateType, wholePeriod } from './dateRange'

/** Baby and day of a record that was just added: the page switches to them. */
export type HomeProps = ScreenProps<{ babyId: number; day: string }>

/** The last answers of `useSources`, which the next visit begins with. */
const lastAnswers = new Map<RecordKind, unknown>()
onAccountReset(() => lastAnswers.clear())

/**
 * Loads what a page needs before it can request records, such as the babies and appliances. `update` adds to the last
 * visit's answer what other pages have loaded since.
 */
export function useSources<T extends { hasRecords: boolean }>(
  kind: RecordKind,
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
      // No banner while the page has something to show: right after "saved" it would look as if nothing was saved.
      if (!answer.success && !sources.data) showServerMessage(answer)
      return answer
    },
    '',
    lastAnswer,
  )
  useEffect(() => void lastAnswers.set(kind, sources.data), [sources.data])
  useRecordChanges(kind, sources.load, ({ deed }) => {
    if (deed === 'added' && sources.data) sources.set({ ...sources.data, hasRecords: true })
  })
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

type Subject = ReadAs<typeof subjectOf>
const subjectOf = record(
  /** Serial numbers of the appliances whose records are listed. */
  { snoList: listOf(text) },
  /** Id of the baby, or 'own' for pumpings. A change empties the list; without it nothing is requested. */
  { whose: id },
)

/**
 * The baby and appliances whose records are listed. Until they are known, those of the last visit are used, which the
 * phone stores under `name`: so the first records load at once. If they turn out to be others, the list is replaced.
 */
function useSubject(name: string, known?: Subject): Subject {
  const [last, setLast] = useState<Subject>({ snoList: [] })
  useEffect(() => {
    const read = async () => {
      const stored = subjectOf(JSON.parse((await keyValue.getItem(name)) ?? 'null'))
      if (stored) setLast(stored)
    }
    read().catch(console.warn)
  }, [])
  const knownText = known && JSON.stringify(known)
  useEffect(() => {
    if (knownText) keyValue.setItem(name, knownText).catch(console.warn)
  }, [knownText])
  return known ?? last
}

type Item = Record<string, unknown>
interface Options<R> {
  kind: RecordKind
  /** Storage key, under which the phone keeps the last `subject`. */
  name: string
  /** Undefined until the page knows it. */
  subject: Subject | undefined
  /** The baby that the records belong to; pumpings belong to none. */
  babyId?: number
  /** Requests one page of the records between two times in milliseconds. */
  ask: (
    about: { startTime: number; endTime: number; snoList: string[] },
    page: number,
    size: number,
    whose: number | string,
  ) => Promise<RequestResult<PageOf<Item>>>
  parse: (item: Item) => R
  dateType: DateType
  date: DateRange
  /** Whether the list's tab is selected. */
  isShown: boolean
  remove: (record: R) => Promise<RequestResult>
}

/** The records of the chosen period, reloaded whenever the page comes into focus. */
export function useRecords<R extends { id: number; date: Dayjs }>(options: Options<R>) {
  const { kind, name, subject, babyId, dateType, date, isShown } = options
  const { whose, snoList } = useSubject(name, subject)
  const list = usePages<R>({
    kind,
    ask: async (page, size, matters) => {
      const { start, end } = wholePeriod(dateType, date.start)
      const about = { startTime: start.valueOf(), endTime: end.valueOf(), snoList }
      const answer = await options.ask(about, page, size, whose ?? 0)
      if (!answer.success && matters()) showServerMessage(answer, '获取记录失败')
      const { records = [], pages = 1, total } = answer.data ?? {}
      return { ...answer, data: { records: records.map(options.parse), pages, total } }
    },
    whose,
    which: [dateType, date.start.valueOf(), date.end.valueOf(), ...snoList].join(),
    isShown,
    holds: (record) => record.date >= date.start && record.date <= wholePeriod(dateType, date.start).end,
  })
  // When everything has failed, "retry" only reloads the sources: the list follows once they are known.
  const isKnown = !!subject
  useEffect(() => {
    if (isKnown && list.state === 'failed') void list.load()
  }, [isKnown])
  const deletion = useDeletion({
    kind,
    list,
    babyId,
    remove: async (record) => {
      const answer = await options.remove(record)
      if (!answer.success || answer.data) return answer
      // The server found nothing to delete: another phone was faster, or the answer to a first try was lost.
      const startTime = record.date.valueOf()
      const about = { startTime, endTime: startTime + 999, snoList }
      const left = await options.ask(about, 1, 100, whose ?? 0)
      const isThere = ({ records = [] }: PageOf<Item>) =>
        records.some((item) => options.parse(item).id === record.id)
      return { success: left.success && !isThere(left.data ?? {}) }
    },
  })
  return { list, ...deletion }
}
