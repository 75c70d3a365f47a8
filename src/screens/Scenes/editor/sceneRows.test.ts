/*
 * Checks the texts that getConditions and getResults make of scene entries, using a small invented
 * home. Two tables pass in one entry at a time and compare the name, tips and extra lines of its
 * row; a last test covers entries whose appliance or scene is missing. The English texts are
 * loaded first, and the product lookup and panel are replaced, so the tasks come from the list
 * below.
 */
import { loadLanguage, setLocale } from '@/config/i18n/translate'
import { settings } from '@/config/settings'
import { ports } from '@/services/ports'
import type { SceneCondition, SceneResult } from '@/services/scenes/types'
import { getConditions, getResults, type SceneReferences, type SceneRow } from './sceneRows'

/**
 * Its command below has no label, so no task matches and the text is built from the attributes,
 * one line for each.
 */
const { makerN75 } = settings.products

/**
 * Two tasks are named mode: a condition takes the first match, a result prefers the one that
 * supports results. So m with 0 reads eco, and work with 2 reads dry. The task torn throws when it
 * is asked for its name, and night is nested to show that inner tasks are found.
 */
const tasks = [
  {
    name: 'mode',
    attr: 'm',
    dataType: 'Enumeration',
    options: [{ value: 0, label: 'eco' }],
    support: ['condition'],
  },
  {
    name: 'mode',
    attr: 'work',
    dataType: 'Enumeration',
    options: [{ value: 2, label: 'dry' }],
    support: ['result'],
  },
  { name: 'heat', attr: 't', dataType: 'Number' },
  { name: 'torn', renderName: () => JSON.parse('{') },
  { name: 'drawn', renderResName: ({ attrs }: any) => `${attrs.t} degrees` },
  { name: 'low', type: 'alert', attr: 'water', support: ['condition'] },
  { name: 'all', dataType: 'Multiple', children: [{ name: 'night', attr: 'n', dataType: 'Boolean' }] },
]

// Jest moves this call above the imports, so the factory can't use constants such as tasks. The
// panel is therefore set in beforeAll.
jest.mock('@/services/products/productService', () => ({
  ...jest.requireActual('@/services/products/productService'),
  // With any other key there is no product, and so no panel is asked for.
  getItemForPk: (key: string) => (key === 'PK' ? { productKey: 'PK' } : undefined),
  panelProductOf: (product: unknown) => product,
}))

/**
 * The sno is a string here but a number in the reports, which must still match. The number 139 is
 * the beginning of 13900, so a search for partial numbers would wrongly list Mum as well.
 */
const references: SceneReferences = {
  devices: [{ sno: '5', productKey: 'PK', title: 'Maker', roomName: 'Kitchen', icon: {} }],
  addresses: {},
  manualScenes: [{ id: 3, name: 'Night' }],
  contacts: [
    { mobile: '139', name: 'Mum' },
    { mobile: '13900', name: 'Dad' },
  ],
  theme: {},
}

beforeAll(async () => {
  await loadLanguage('en')
  setLocale('en')
  ports.panelOf = () => ({ getSceneTaskTypes: () => tasks }) as never
  // The task torn makes describeTask log a warning, which is expected here.
  jest.spyOn(console, 'warn').mockImplementation()
})

/** The row's texts from top to bottom. */
const textsOf = ({ name, tips, extra = [] }: SceneRow) => [name, tips, ...extra].filter(Boolean)

const time = { hour: 7, min: 5 }
const place = { latitude: 1, longitude: 2 }
const city = { type: 'WEATHER', cityName: 'Quito', ...place } as const
const report = { type: 'DEVICE_REPORT', sno: 5, productKey: 'PK', attrsType: 'normal', opt: '==' } as const

// A date replaces the repeat days. The string 0 matches the option with the number 0, while 8
// matches none and leaves a blank in the brackets. If the panel throws, the plain label remains,
// and the unknown alert x gets no line.
test.each<[object, ...string[]]>([
  [{ type: 'TIMER', time, repeat: '1,2,3,4,5' }, 'Work Days 07:05'],
  [{ type: 'TIMER', time, repeat: '' }, 'Once 07:05'],
  [{ type: 'TIMER', time, repeat: '1', date: '2027-03-04' }, '03-04 07:05'],
  [{ ...city, left: 'tmp', opt: '>=', right: 30 }, 'Quito temperature above 30℃'],
  [{ ...city, left: 'hum', opt: '<=', right: 0 }, 'Quito humidity below 0%'],
  [{ ...city, left: 'sr', opt: '==', right: '' }, 'Quito Sunrise'],
  [{ type: 'FENCE', ...place, radius: 9, status: 'leave' }, 'Leaving Location'],
  [{ ...report, label: 'mode', dataType: 'Enumeration', attrs: { m: '0' } }, 'Maker', 'mode (eco)'],
  [{ ...report, label: 'mode', dataType: 'Enumeration', attrs: { m: 8 } }, 'Maker', 'mode ( )'],
  [{ ...report, label: 'heat', opt: '>=', attrs: { t: 0 } }, 'Maker', 'heat above 0'],
  [{ ...report, label: 'torn', attrs: { t: 0 } }, 'Maker', 'torn'],
  [
    {
      ...report,
      attrsType: 'alert',
      label: 'FALUT_ALERT',
      alertAttrs: [[{ left: 'water' }], [{ left: 'x' }]],
    },
    'Maker',
    'Faults and alerts',
    'low',
  ],
])('the condition %j is described', (condition, ...texts) => {
  const [row] = getConditions([condition as SceneCondition], references)
  expect(textsOf(row)).toEqual(texts)
})

const command = { type: 'DEVICE_CTRL', sno: '5', productKey: 'PK', uniqueKey: '1' }

// A delay of 75 seconds is split into 1 minute and 15 seconds. Empty targets stand for all
// contacts. The number 0 is still printed, but the value of night isn't, as it has no dataType.
test.each<[object, ...string[]]>([
  [{ type: 'DELAY', delay: 75 }, 'Delay', '1min15s'],
  [{ type: 'COMPLETE_MANUALLY', manualSceneId: 3 }, 'Run a scene', 'Night'],
  [{ type: 'NOTICE', notice: { noticeType: 'tel', targets: '13900' } }, 'Call a contact', '13900  Dad'],
  [{ type: 'NOTICE', notice: { noticeType: 'sms', targets: '' } }, 'Send an SMS', '139  Mum', '13900  Dad'],
  [{ ...command, label: 'mode', dataType: 'Enumeration', attrs: { work: '2' } }, 'Maker', 'mode(dry)'],
  [{ ...command, label: 'heat', dataType: 'Number', attrs: { t: 0 } }, 'Maker', 'heat(0)'],
  [{ ...command, label: 'drawn', attrs: { t: 45 } }, 'Maker', '45 degrees'],
  [{ ...command, label: 'night', attrs: { n: true } }, 'Maker', 'night'],
  [
    { ...command, productKey: makerN75.productKey, attrs: { switch: true, temp_set: 45 } },
    'Maker',
    'Power On\nTemperature 45℃',
  ],
])('the result %j is described', (result, ...texts) => {
  // A result without texts gets no row; row would then be undefined and textsOf would throw.
  const [row] = getResults([result as SceneResult], references)
  expect(textsOf(row)).toEqual(texts)
})

test('entries for removed appliances and scenes are greyed out, and can still be deleted', () => {
  const gone = { ...command, sno: '6', label: 'heat', dataType: 'Number', attrs: { t: 0 } }
  const run = { type: 'COMPLETE_MANUALLY', manualSceneId: 9 }
  const results = getResults([gone, run] as SceneResult[], references)
  // The product is still known by its key, so the task text survives without the appliance. The
  // missing scene has no name, and textsOf filters out its empty tips.
  expect(results.map((row) => [...textsOf(row), row.disabled])).toEqual([
    ['Devices', 'heat(0)', true],
    ['Run a scene', true],
  ])
  const [row] = getConditions(
    [{ ...report, sno: '6', label: 'heat', attrs: { t: 0 } }] as SceneCondition[],
    references,
  )
  expect([row.name, row.disabled]).toEqual(['Devices', true])
})
