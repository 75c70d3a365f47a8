import type { City } from '@/services/rest/weather'

/** Pinyin of the cities for which the server has an English name instead. */
const PINYIN: Record<string, string> = { hongkong: 'xianggang', macao: 'aomen' }

const getPinyin = ({ cityEN }: City) => PINYIN[cityEN] ?? cityEN

/** The cities by their initials, each group in the order of the list. */
export function getCityGroups(cities: City[]) {
  const groups: Record<string, City[]> = {}
  for (const city of cities) {
    const key = getPinyin(city).charAt(0)
    groups[key] ??= []
    groups[key].push(city)
  }
  return Object.keys(groups)
    .sort()
    .map((key) => ({ key, data: groups[key] }))
}
