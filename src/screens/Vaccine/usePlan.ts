import { useLoad } from '@/components/useLoad'
import { fetchVaccineRecords } from '@/services/rest/vaccines'
import { showRefusal } from '@/services/toast'

/** What a page hands to those that are about the same baby. */
export interface BabyParams {
  babyId: number
  babyName: string
}

/** The vaccinations of a baby, by age. */
export const usePlan = (babyId?: number) =>
  useLoad(async () => {
    const answer = await fetchVaccineRecords(babyId ?? '')
    if (!answer.success) showRefusal(answer, answer.message || '获取疫苗接种数据失败')
    return answer
  }, babyId)
