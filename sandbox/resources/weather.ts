import { caller, ok, type Resource, readBody } from '../http.ts'

const DAY = 24 * 3600_000

const SKIES = [
  { zh: '晴', en: 'Sunny', rainfall: 5 },
  { zh: '多云', en: 'Cloudy', rainfall: 20 },
  { zh: '阴', en: 'Overcast', rainfall: 35 },
  { zh: '小雨', en: 'Light rain', rainfall: 80 },
]

/** The weather outside: the season's and the latitude's, another sky every day. */
export const weather: Resource = (app, world) => {
  app.post('/aep/app/weather/global/info', async (c) => {
    caller(c, world())
    const { latitude, longitude, lang = 'zh' } = await readBody(c)
    const now = new Date(world().now())
    const day = Math.floor(now.getTime() / DAY)
    const { zh, en, rainfall } = SKIES[Math.abs(day + Math.round(latitude + longitude)) % SKIES.length]
    const season = -Math.cos(((now.getMonth() + 0.5) / 6) * Math.PI) * Math.sign(latitude || 1)
    const inChina = latitude > 18 && latitude < 54 && longitude > 73 && longitude < 135
    return ok(c, {
      condTxt: lang.startsWith('zh') ? zh : en,
      temperature: Math.round(28 - Math.abs(latitude) * 0.4 + season * Math.abs(latitude) * 0.35),
      humidity: 45 + rainfall / 2,
      airQuality: lang.startsWith('zh') ? '优' : 'Good',
      pm25: 18,
      rainfall,
      cityId: inChina ? 'CN101020100' : 'US0001',
    })
  })
}
