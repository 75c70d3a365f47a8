import { type PanelProps, React } from '../../names.ts'

type CallService = PanelProps['screenProps']['callService']

/** A baby or a bottle. */
export interface Named {
  id: number
  name: string
  selected?: boolean
}

/** What has been poured, and when, in milliseconds. */
export interface Poured {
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
export function useRecords(callService: CallService, sno: string | undefined, isVirtual: boolean) {
  const ask = (name: string, ...args: unknown[]) =>
    callService(name, ...args) as Promise<{ success: boolean; data?: any; message?: string }>
  const [babies, setBabies] = React.useState<Named[]>([])
  const [bottles, setBottles] = React.useState<Named[]>([])
  const [bottleId, setBottleId] = React.useState<number>()
  const [poured, setPoured] = React.useState<Poured[] | 'failed'>()
  const asked = React.useRef(0)

  const loadPoured = async () => {
    const question = ++asked.current
    const { success, data } = await ask('queryMilkBrewingMachineDetail', {
      type: 1,
      current: 1,
      size: 200,
      ...today(),
    })
    if (question === asked.current) setPoured(success ? (data.records ?? []) : 'failed')
  }
  const loadFamily = async () => {
    const [ofBabies, ofBottles] = await Promise.all([ask('queryBabyListAPI'), ask('queryBottleAPI')])
    if (ofBabies.success) setBabies(ofBabies.data)
    if (ofBottles.success) setBottles(ofBottles.data)
  }
  React.useEffect(() => {
    if (isVirtual) return setPoured([])
    void loadPoured()
    void loadFamily()
    void Promise.resolve(callService('asyncGetStorage', 'bottle')).then((id) =>
      setBottleId(Number(id) || undefined),
    )
  }, [])

  /** Does something on the servers, then looks again; false when it failed, of which people are told. */
  const change = async (name: string, ...args: unknown[]): Promise<boolean> => {
    const { success, message } = await ask(name, ...args)
    if (!success) callService('toast', 'error', message)
    await Promise.all([loadPoured(), loadFamily()])
    return success
  }
  const baby = babies.find(({ selected }) => selected) ?? babies[0]
  const bottle = bottles.find(({ id }) => id === bottleId) ?? bottles[0]

  return {
    babies,
    bottles,
    baby,
    bottle,
    poured,
    reload: loadPoured,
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
    /** The maker's own record gets to know whose bottle it was. */
    add: (wateryield: number, temp: number) =>
      change('addDataSataFoam', { wateryield, temp, babyId: baby?.id, bottleId: bottle?.id }),
    correct: ({ id, wateryield, babyId }: Poured) => change('updateDataSataFoam', { id, wateryield, babyId }),
    remove: ({ id, time }: Poured) =>
      change('removeMilkBrewingMachineRecords', { sno, startTime: time, endTime: time, ids: [id] }),
  }
}

export type KeptRecords = ReturnType<typeof useRecords>
