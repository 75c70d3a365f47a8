import type { City } from '@/services/rest/weather'

/** Cities that are sorted by their Chinese names instead of the English ones. */
const PINYIN: Record<string, string> = { hongkong: 'xianggang', macao: 'aomen', macau: 'aomen' }

function initial({ cityEN }: City) {
  const name = cityEN.replaceAll(' ', '').toLowerCase()
  return (PINYIN[name] ?? name).charAt(0).toUpperCase() || '#'
}

/** The cities by their initials, each group in the order of the list. */
export function getCityGroups(cities: City[]) {
  const groups: Record<string, City[]> = {}
  for (const city of cities) {
    const key = initial(city)
    groups[key] ??= []
    groups[key].push(city)
  }
  return Object.keys(groups)
    .sort()
    .map((key) => ({ key, data: groups[key] }))
}
