import { useEffect, useRef, useState } from 'react'
import { useReturn } from '@/components/hooks/useReturn'
import { useDeletion } from '@/components/loading/useDeletion'
import { useLoad } from '@/components/loading/useLoad'
import { useCorrections, usePages } from '@/components/loading/usePages'
import { keyValue } from '@/platform/keyValue'
import type { ScreenProps } from '@/screens/screenProps'
import type { RequestResult } from '@/services/request/types'
import type { SyncDevice } from '@/services/rest/pumping'
import { showRefusal } from '@/services/toast'
import type { PageOf } from '@/stores/PagedList'
import { type DateRange, type DateType, wholePeriod } from './dateRange'

/** Whether somebody comes back from adding a record by hand, whose it is, and of which day. */
export type HomeProps = ScreenProps<{ manualRecordAdded: boolean; babyId: number; day: string }>

/** What a home must know before it shows records; `ask` hears whether one was just added by hand. */
export function useSources<T extends { hasRecords: boolean }>(
  { navigation, route }: HomeProps,
  ask: (isAdded: boolean) => Promise<RequestResult<T>>,
) {
  const known = useRef<T>(undefined)
  const sources = useLoad(async () => {
    const isAdded = !!route.params?.manualRecordAdded
    if (isAdded) navigation.setParams({ manualRecordAdded: undefined })
    const answer = await ask(isAdded)
    // A record was saved, whatever else the server keeps to itself.
    if (answer.success || !isAdded || !known.current) return answer
    return { success: true, data: { ...known.current, hasRecords: true } }
  })
  known.current = sources.data
  useReturn(sources.load)
  return sources
}

/** The serial numbers of those whose records count: of all, as long as none is synchronised. */
export function countedAmong(devices: SyncDevice[]) {
  const synced = devices.filter((device) => device.synced)
  return (synced.length ? synced : devices).map(({ sno }) => sno)
}

/** Says why something didn't come, and hands it on as a failure. */
export function refused(answer: RequestResult, otherwise: string): RequestResult<never> {
  showRefusal(answer, answer.message || otherwise)
  return { success: false }
}

interface Subject {
  /** Another baby's list begins empty; nobody's isn't asked for. */
  whose?: number | string
  /** The appliances that count. */
  snoList: string[]
}

/**
 * What a home's records are about. Until that is known it is what they were about last, which the phone keeps under
 * `name`: so the records are asked for together with the rest, and those of somebody else are dropped unseen.
 */
function useSubject(name: string, known?: Subject): Subject {
  const [last, setLast] = useState<Subject>({ snoList: [] })
  useEffect(() => {
    const read = async () => {
      const text = await keyValue.getItem(name)
      if (text) setLast(JSON.parse(text))
    }
    read().catch(console.warn)
  }, [])
  const text = known && JSON.stringify(known)
  useEffect(() => {
    if (text) keyValue.setItem(name, text).catch(console.warn)
  }, [text])
  return known ?? last
}

type Item = Record<string, unknown>
interface Questions<R> {
  what: 'feeding' | 'pumping'
  /** The home's own, under which the phone keeps what its records were about last. */
  name: string
  /** Nothing until the home knows it. */
  subject: Subject | undefined
  /** One page of what the server holds about a time, in milliseconds. */
  ask: (
    about: { startTime: number; endTime: number; snoList: string[] },
    page: number,
    size: number,
    whose: number | string,
  ) => Promise<RequestResult<PageOf<Item>>>
  parse: (item: Item) => R
  dateType: DateType
  date: DateRange
  /** Whether the list is the page that is seen. */
  isShown: boolean
  remove: (record: R) => Promise<RequestResult>
  /** After the last record that was shown has been deleted. */
  onEmpty: () => unknown
}

/** The list of a home, anew at each return and whenever it comes into sight. */
export function useRecords<R extends { id: number }>(questions: Questions<R>) {
  const { name, subject, dateType, date, isShown } = questions
  const { whose, snoList } = useSubject(name, subject)
  const which = [dateType, date.start.valueOf(), date.end.valueOf(), ...snoList].join()
  const standing = useRef<unknown[]>([])
  standing.current = [subject?.whose, which]
  useEffect(
    () => () => {
      standing.current = []
    },
    [],
  )
  const list = usePages<R>(
    async (page, size) => {
      const { start, end } = wholePeriod(dateType, date.start)
      const about = { startTime: start.valueOf(), endTime: end.valueOf(), snoList }
      const answer = await questions.ask(about, page, size, whose ?? 0)
      if (answer.success) {
        const { records = [], pages = 1 } = answer.data ?? {}
        return { ...answer, data: { records: records.map(questions.parse), pages } }
      }
      const [baby, period] = standing.current
      return baby === whose && period === which ? refused(answer, '获取记录失败') : { success: false }
    },
    whose,
    which,
    isShown,
  )
  useCorrections(list, questions.what)
  useReturn(() => isShown && whose !== undefined && list.load())
  const deletion = useDeletion(list, {
    remove: async (record) => {
      const answer = await questions.remove(record)
      return answer.success && !answer.data ? { success: false } : answer
    },
    isStill: () => standing.current[0] === whose,
    onDeleted: async (listed) => {
      await listed
      if (!list.rows.length) await questions.onEmpty()
    },
  })
  return { list, ...deletion }
}
