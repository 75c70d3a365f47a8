import { usePanel } from '../../parts/context.ts'
import { useRequest } from '../../parts/useRequest.tsx'
import { React } from '../../published.ts'

/** A baby or a bottle. */
export interface BabyOrBottle {
  id: number
  name: string
  selected?: boolean
}

/** A bottle that was poured; `time` is in milliseconds. */
export interface PouredBottle {
  id: number
  wateryield: number
  temp: number
  time: number
  babyId?: number
  bottleId?: number
}

const startOfDay = (days = 0) => {
  const day = new Date()
  day.setHours(0, 0, 0, 0)
  day.setDate(day.getDate() + days)
  return day.getTime()
}
const today = () => ({ startTime: startOfDay(), endTime: startOfDay(1) - 1 })

/** The babies and bottles of the family, and what was poured for them today. */
export function useRecords() {
  const { callService, device } = usePanel()
  const ask = async (name: string, ...args: unknown[]) =>
    // A demo has no family to query; when somebody adds to it, the app explains that.
    device?.isVirtual && name.startsWith('query')
      ? { success: true, data: [] }
      : await callService(name, ...args)
  const [bottleId, setBottleId] = React.useState<number>()
  const poured = useRequest<PouredBottle[]>(async () => {
    const { success, data } = await ask('queryMilkBrewingMachineDetail', {
      type: 1,
      current: 1,
      size: 200,
      ...today(),
    })
    return { success, data: data?.records ?? [] }
  })
  const family = useRequest<{ babies: BabyOrBottle[]; bottles: BabyOrBottle[] }>(async () => {
    const [babies, bottles] = await Promise.all([ask('queryBabyListAPI'), ask('queryBottleAPI')])
    return {
      success: babies.success && bottles.success,
      data: { babies: babies.data, bottles: bottles.data },
    }
  })
  React.useEffect(() => {
    void Promise.resolve(callService('asyncGetStorage', 'bottle')).then((id) =>
      setBottleId(Number(id) || undefined),
    )
  }, [])

  /** Changes something on the servers and reloads; returns false, after a message, when that fails. */
  const change = async (name: string, ...args: unknown[]): Promise<boolean> => {
    const { success, message } = await ask(name, ...args)
    if (!success && message) callService('toast', 'error', message)
    await Promise.all([poured.load(), family.load()])
    return success
  }
  const { babies = [], bottles = [] } = family.data ?? {}
  const baby = babies.find(({ selected }) => selected) ?? babies[0]
  const bottle = bottles.find(({ id }) => id === bottleId) ?? bottles[0]

  return {
    family,
    babies,
    bottles,
    baby,
    bottle,
    poured,
    chooseBaby: (id: number) => change('selectBabyAPI', id),
    chooseBottle(id: number) {
      setBottleId(id)
      void callService('asyncSetStorage', 'bottle', String(id))
    },
    saveBaby: (name: string, id?: number) =>
      id ? change('editBabyAPI', id, { name }) : change('createBabyAPI', { name }),
    saveBottle: (name: string, id?: number) =>
      id
        ? change('editBottleAPI', { ...bottles.find((entry) => entry.id === id), name })
        : change('createBottleAPI', { name, babyId: baby?.id }),
    removeBaby: (id: number) => change('deleteBabyAPI', id),
    removeBottle: (id: number) => change('deleteBottleAPI', id),
    /** Reports a bottle with its baby, which the servers add to the maker's own record. */
    add: (wateryield: number, temp: number) =>
      change('addDataSataFoam', { wateryield, temp, babyId: baby?.id, bottleId: bottle?.id }),
    correct: ({ id, wateryield, babyId }: PouredBottle) =>
      change('updateDataSataFoam', { id, wateryield, babyId }),
    remove: ({ id, time }: PouredBottle) =>
      change('removeMilkBrewingMachineRecords', {
        sno: device?.sno,
        startTime: time,
        endTime: time,
        ids: [id],
      }),
  }
}

export type KeptRecords = ReturnType<typeof useRecords>
