import { useLoad } from '@/components/loading/useLoad'
import { fetchVaccineRecords } from '@/services/rest/vaccines'
import { showServerMessage } from '@/services/toast'

/** The vaccinations of a baby, by age. Who isn't wanted any more fails in silence, as `isStill` tells. */
export const usePlan = (babyId?: number, isStill = async (_?: number) => true) =>
  useLoad(async () => {
    const answer = await fetchVaccineRecords(babyId ?? '')
    if (!answer.success && (await isStill(babyId))) showServerMessage(answer, '获取疫苗接种数据失败')
    return answer
  }, babyId ?? null)

/** For a page that was opened without a baby: there is nothing, and nobody to ask. */
export const NO_PLAN = { state: 'ready', load: async () => {} } as const
