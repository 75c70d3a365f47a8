/*
 * Invents weather from place and date, with no outside source, so the same place has the same
 * weather until the UTC day or the month changes. A preset chosen for the world replaces single
 * values of it everywhere. The routes turn the result into the app's texts, name the nearest city
 * of a fixed table, and list that table's cities by region.
 */
import { type Call, caller, ok, type Resource, readBody } from '../http.ts'
import type { World } from '../world.ts'

const DAY = 24 * 3600_000

const SKIES = [
  { zh: '晴', en: 'Sunny', rainfall: 5 },
  { zh: '多云', en: 'Cloudy', rainfall: 20 },
  { zh: '阴', en: 'Overcast', rainfall: 35 },
  { zh: '小雨', en: 'Light rain', rainfall: 80 },
]

/** Weather that somebody has chosen on the sandbox's page, for everywhere. */
export const SKIES_BY_HAND: Record<string, { title: string; weather: Partial<Weather> }> = {
  usual: { title: 'The season’s weather', weather: {} },
  frost: { title: 'Frost', weather: { temperature: -8 } },
  heat: { title: 'Heat', weather: { temperature: 38, humidity: 20 } },
  fog: { title: 'Fog', weather: { humidity: 98 } },
  smog: { title: 'Smog', weather: { pm25: 260 } },
}

interface Weather {
  temperature: number
  humidity: number
  pm25: number
}

/**
 * One choice for each world. The name must be a key of `SKIES_BY_HAND`, because `weatherAt` looks
 * it up without a check.
 */
export const chosenSky = (world: World) => world.slice('sky', () => ({ name: 'usual' }))

/** The weather at a place by season, latitude and day, unless somebody has chosen another one. */
export function weatherAt(world: World, latitude: number, longitude: number) {
  const now = new Date(world.now())
  const day = Math.floor(now.getTime() / DAY)
  // Moves on by one sky a day. On day 20000 at 31.23, 121.47 the sum is 20000 + 153, and 20153 % 4
  // is 1, so it is cloudy. `Math.abs` keeps a negative sum from giving a negative index.
  const sky = SKIES[Math.abs(day + Math.round(latitude + longitude)) % SKIES.length]
  // Runs from about -0.97 in January to 0.97 in July, with the half placing each month at its
  // middle. The sign of the latitude turns this round south of the equator.
  const season = -Math.cos(((now.getMonth() + 0.5) / 6) * Math.PI) * Math.sign(latitude || 1)
  // At latitude 40 the yearly mean is 28 - 16 = 12 degrees, and the season moves it by up to 13.5:
  // 26 in July, -2 in January. The preset is spread last so that its values win. It leaves the sky
  // alone, so frost can come with any of the four.
  return {
    sky,
    temperature: Math.round(28 - Math.abs(latitude) * 0.4 + season * Math.abs(latitude) * 0.35),
    humidity: 45 + sky.rainfall / 2,
    pm25: 18,
    ...SKIES_BY_HAND[chosenSky(world).name].weather,
  }
}

/** Region, names and position. The app asks for Hong Kong, Macau and Taiwan by their Chinese names. */
const CITIES = [
  ['CN', '上海', 'Shanghai', 31.23, 121.47],
  ['CN', '北京', 'Beijing', 39.9, 116.4],
  ['CN', '广州', 'Guangzhou', 23.13, 113.26],
  ['CN', '深圳', 'Shenzhen', 22.54, 114.06],
  ['CN', '杭州', 'Hangzhou', 30.27, 120.15],
  ['CN', '成都', 'Chengdu', 30.57, 104.07],
  ['CN', '武汉', 'Wuhan', 30.59, 114.31],
  ['CN', '西安', "Xi'an", 34.34, 108.94],
  ['CN', '哈尔滨', 'Harbin', 45.8, 126.53],
  ['香港', '香港', 'hongkong', 22.32, 114.17],
  ['澳门', '澳门', 'macao', 22.2, 113.54],
  ['台湾', '台北', 'Taipei', 25.03, 121.57],
  ['US', '纽约', 'New York', 40.71, -74.01],
  ['US', '芝加哥', 'Chicago', 41.88, -87.63],
  ['US', '洛杉矶', 'Los Angeles', 34.05, -118.24],
  ['GB', '伦敦', 'London', 51.51, -0.13],
  ['DE', '柏林', 'Berlin', 52.52, 13.4],
  ['FR', '巴黎', 'Paris', 48.86, 2.35],
].map(([region, cityCN, cityEN, latitude, longitude]) => ({
  region,
  cityCN: String(cityCN),
  cityEN: String(cityEN),
  latitude: Number(latitude),
  longitude: Number(longitude),
}))

/** The weather at a place, and the cities that the app can choose from. */
export const weather: Resource = (app, world) => {
  // A call without a language counts as Chinese, and so does any that begins with "zh", such as
  // "zh-TW".
  const isChinese = (lang = 'zh') => lang.startsWith('zh')
  const readCall = (c: Call) => {
    caller(c, world())
    return readBody(c)
  }

  app.post('/aep/app/weather/global/info', async (c) => {
    const { latitude, longitude, lang } = await readCall(c)
    const { sky, ...values } = weatherAt(world(), latitude, longitude)
    // The usual value is 18, so with these presets only smog, at 260, gives poor air.
    const air = values.pm25 > 75 ? { zh: '差', en: 'Poor' } : { zh: '优', en: 'Good' }
    // A rough rectangle in degrees, used just to pick one of two city ids.
    const inChina = latitude > 18 && latitude < 54 && longitude > 73 && longitude < 135
    return ok(c, {
      ...values,
      condTxt: isChinese(lang) ? sky.zh : sky.en,
      airQuality: isChinese(lang) ? air.zh : air.en,
      rainfall: sky.rainfall,
      cityId: inChina ? 'CN101020100' : 'US0001',
    })
  })
  app.post('/aep/app/weather/location', async (c) => {
    const { latitude, longitude, lang } = await readCall(c)
    // Measured in degrees, not kilometres, which is enough to rank the cities of this short table.
    const distance = (city: (typeof CITIES)[number]) =>
      Math.hypot(city.latitude - latitude, city.longitude - longitude)
    // Sorts a copy, because sorting `CITIES` itself would change the order in which the cities are
    // listed below.
    const [{ cityCN, cityEN }] = [...CITIES].sort((a, b) => distance(a) - distance(b))
    const name = isChinese(lang) ? cityCN : cityEN
    return ok(c, { city: name, citySimpleName: name })
  })
  app.post('/aep/app/weather/global/cities', async (c) => {
    // Without `pnameCn` the country code is the region: "US" gives three cities. An unknown region
    // gives an empty list.
    const { countryCode, pnameCn = countryCode } = await readCall(c)
    return ok(
      c,
      CITIES.filter(({ region }) => region === pnameCn).map(({ region: _region, ...city }) => city),
    )
  })
}
