import dayjs from 'dayjs'
import { getCountryData, getCountryDataByCodes, getCountryForCode, getCountryForPhoneCode } from './countries'
import { getCityItem, getCityItemWithName, getTimeZoneJson, getUTCTimeString } from './timeZones'

test.each([
  ['zh', 'JM', 'JE', 'm'],
  ['es', 'TT', 'GB', 'E'],
  ['it', 'TT', 'GB', 'E'],
  ['ja', 'VC', 'JE', 'U'],
  ['fr', 'KY', 'IM', 'É'],
])('in "%s" a shared phone code belongs to one country', (language, american, british, unitedStates) => {
  const countries = getCountryData(language).flatMap(({ data }) => data)
  expect(new Set(countries.map(({ countryCode }) => countryCode)).size).toBe(244)
  expect(getCountryForPhoneCode(language, '+1')?.countryCode).toBe(american)
  expect(getCountryForPhoneCode(language, '+44')?.countryCode).toBe(british)
  expect(getCountryForPhoneCode(language, '+7')?.countryCode).toBe('RU')
  expect(getCountryDataByCodes(language, ['US']).map(({ key }) => key)).toEqual([unitedStates])
})

test('countries are found by their exact code, in the language or in English', () => {
  expect(getCountryForCode('zh-Hant', 'CD')).toEqual({
    countryName: '刚果（金）',
    countryPinyin: 'gang guo （jin）',
    phoneCode: '+243',
    countryCode: 'CD',
  })
  expect(getCountryForCode('ko', 'KZ')).toMatchObject({ countryName: 'Kazakhstan', phoneCode: '+77' })
  expect(getCountryForCode('en', 'cn') ?? getCountryForCode('en', '')).toBeUndefined()
  expect(getCountryDataByCodes('en', [])).toEqual([])
})

test('cities are found by their number and by their time zone', () => {
  expect(getCityItem(13)).toBe(getCityItemWithName('Africa/Cairo'))
  const { zh, ja, tr } = getCityItem('13')?.cityName ?? {}
  expect([zh, ja, tr]).toEqual(['开罗', 'カイロ', undefined])
  expect(getCityItemWithName('Africa/Asmera')?.cityId).toBe('5')
  expect(getCityItem('-1')).toBeUndefined()
  // Appliances keep these numbers: an entry may never move.
  expect(
    ['Asia/Shanghai', 'Europe/Berlin', 'Pacific/Yap'].map((zone) => getCityItemWithName(zone)?.cityId),
  ).toEqual(['312', '376', '488'])
  for (const { name, cityName } of getTimeZoneJson().data) {
    for (const language of ['en', 'zh-Hant', 'lo'])
      if (!cityName[language]) throw new Error(`${name} in ${language}`)
  }
})

test.each([
  ['Africa/Abidjan', '2026-01-15', 'GMT:+00:00'],
  ['Asia/Shanghai', '2026-01-15', 'GMT:+08:00'],
  ['America/St_Johns', '2026-01-15', 'GMT:-03:30'],
  ['America/St_Johns', '2026-07-15', 'GMT:-02:30'],
  ['Mars/Base', '2026-07-15', ''],
])('%s on %s is %s', (zone, day, text) => expect(getUTCTimeString(zone, dayjs(day))).toBe(text))
