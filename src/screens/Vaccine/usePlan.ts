import { useLoad } from '@/components/loading/useLoad'
import { fetchVaccineRecords } from '@/services/rest/vaccines'
import { showServerMessage } from '@/services/toast'

/** A baby's vaccinations by age. With `isStill`, a failure shows no message if another baby was chosen meanwhile. */
export const usePlan = (babyId?: number, isStill = async (_?: number) => true) =>
  useLoad(async () => {
    const answer = await fetchVaccineRecords(babyId ?? '')
    if (!answer.success && (await isStill(babyId))) showServerMessage(answer, '获取疫苗接种数据失败')
    return answer
  }, babyId ?? null)

/** An empty plan, for a page that was opened without a baby. */
export const NO_PLAN = { state: 'ready', load: async () => {} } as const
