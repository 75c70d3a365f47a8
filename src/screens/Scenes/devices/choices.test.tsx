import { act, fireEvent, render, screen } from '@testing-library/react'
import { type ComponentType, useState } from 'react'
import type { SceneTaskType } from '@/config/products/types'
import { settings } from '@/config/settings'
import { setNavigation } from '@/services/navigation'
import { ports } from '@/services/ports'
import { StoresContext } from '@/stores/context'
import { ScenesStore } from '@/stores/scenes/ScenesStore'
import FaultAlertSelect from './FaultAlertSelect'
import SceneSelectDevice from './SceneSelectDevice'
import SceneSelectEnumeration from './SceneSelectEnumeration'
import SceneSelectNumber from './SceneSelectNumber'
import SceneSelectOption from './SceneSelectOption'

let headerButton: (() => any) | undefined
let goBack = () => {}
jest.mock('@react-navigation/native', () => ({
  useNavigation: () => ({
    setOptions: ({ headerRight }: any) => {
      headerButton = headerRight
    },
  }),
}))

const pages = {
  SceneSelectDevice,
  SceneSelectNumber,
  SceneSelectEnumeration,
  SceneSelectOption,
  FaultAlertSelect,
} as unknown as Record<string, ComponentType<any>>

/** A minimal stack navigator for the pages. */
function Pages({ params }: { params: object }) {
  const [stack, setStack] = useState([{ name: 'SceneSelectDevice', params }])
  const top = stack.at(-1)!
  const Page = pages[top.name]
  goBack = () => setStack(stack.slice(0, -1))
  const push = (name: string, given: object) => setStack([...stack, { name, params: given }])
  return <Page key={stack.length} navigation={{ push, goBack }} route={{ params: top.params }} />
}

const { productKey } = settings.products.makerN75
const both = ['condition', 'result']
const heat: SceneTaskType = {
  name: 'heat',
  attr: 'temp',
  dataType: 'Number',
  min: -20,
  max: 90,
  support: both,
}
const water: SceneTaskType = {
  name: 'water',
  attr: 'kind',
  dataType: 'Enumeration',
  support: both,
  defaultAttrs: { switch: true },
  options: [
    { value: 0, label: 'tap' },
    { value: 1, label: 'pure' },
  ],
}
const bottle: SceneTaskType = {
  name: 'bottle',
  attr: 'amount',
  dataType: 'Option',
  support: both,
  hasPower: true,
  options: [{ id: 90, name: 'small', attrs: { warm: true, amount: 90 } }],
}
const all: SceneTaskType = {
  name: 'all',
  dataType: 'Multiple',
  defaultAttrs: { switch: true },
  children: [
    { ...heat, defaultValue: 40 },
    { name: 'more', dataType: 'Multiple', hideConfirmBtn: true, children: [{ ...water, defaultValue: 0 }] },
  ],
}

const tasks: SceneTaskType[] = [
  { name: 'on', attr: 'switch', dataType: 'Boolean', value: true, defaultAttrs: { switch: 1 } },
  { name: 'off', attr: 'switch', dataType: 'Boolean', value: false, support: ['condition'] },
  { name: 'boil', attr: 'temp', dataType: 'Number', value: 100, opt: '>=', support: both },
  heat,
  water,
  bottle,
  all,
  { type: 'fault', name: 'broken', attr: 'fault', support: ['condition'] },
  { type: 'alert', name: 'empty', attr: 'tank', value: '2', support: ['condition'] },
]

function open(type: 'condition' | 'result', stored?: object, offered = tasks) {
  const homes = { current: 0, data: [], curHome: {} }
  const scenes = new ScenesStore({ homes } as never)
  const entry = {
    sno: 's1',
    productKey,
    type: type === 'condition' ? 'DEVICE_REPORT' : 'DEVICE_CTRL',
    ...stored,
  }
  if (stored) scenes.update({ detail: { ...scenes.detail, [`${type}s`]: [entry] } as never })
  // Left over from another appliance: it must not get into this scene.
  scenes.setTempMultipleData('brightness', 7)
  const panel = { getSceneTaskTypes: () => offered }
  const stores = {
    scenes,
    homes,
    deviceList: { getDeviceRemarkBySno: () => '' },
    templates: { getComponent: () => panel, asyncGetComponent: async () => panel, priorityDownloads() {} },
  }
  const params = { type, productKey, sno: 's1', taskIndex: stored ? 0 : 'new' }
  render(
    <StoresContext.Provider value={stores as never}>
      <Pages params={params} />
    </StoresContext.Provider>,
  )
  return () => scenes.detail[`${type}s`][0]
}

const openedPages: string[] = []
beforeEach(() => {
  ports.panelOf = () => null
  openedPages.length = 0
  const go = (name: string) => openedPages.push(name)
  setNavigation({ push: go, navigate: go } as never)
})

async function tap(id: string) {
  if (id === 'BACK') await act(async () => goBack())
  else if (id === 'OK') await act(async () => headerButton!().props.onPress())
  else await act(async () => void fireEvent.click(screen.getByTestId(id)))
}

test.each<[type: 'condition' | 'result', taps: string, written: object, stored?: object]>([
  ['result', 'TASK_on', { attrs: { switch: 1 }, dataType: 'Boolean', label: 'on' }],
  ['condition', 'TASK_off', { attrs: { switch: false }, opt: '==', dataType: 'Boolean' }],
  ['condition', 'TASK_boil', { attrs: { temp: 100 }, opt: '>=' }],
  ['result', 'TASK_heat OK', { attrs: { temp: 0 }, dataType: 'Number' }, { attrs: { temp: 0 } }],
  ['condition', 'TASK_heat OK', { attrs: { temp: 0 }, opt: '>=' }, { attrs: { temp: '0' }, opt: '>=' }],
  ['condition', 'TASK_heat OK', { attrs: { temp: -20 }, opt: '<=' }],
  ['result', 'TASK_water OPTION_1', { attrs: { kind: 1, switch: true }, dataType: 'Enumeration' }],
  ['condition', 'TASK_water OPTION_1', { attrs: { kind: 1 }, opt: '==' }],
  ['result', 'TASK_bottle OPTION_90 OK', { attrs: { warm: true, amount: 90, power: true } }],
  ['condition', 'TASK_bottle OPTION_90 OK', { type: 'DEVICE_REPORT', attrs: { amount: 90 }, opt: '==' }],
  ['condition', 'TASK_bottle OK', { attrs: { amount: 90 } }, { attrs: { amount: '90' }, opt: '==' }],
  ['result', 'TASK_all OK', { attrs: { temp: 40, switch: true }, dataType: 'Multiple', label: 'all' }],
  ['result', 'TASK_all OK', { attrs: { temp: 0, switch: true } }, { attrs: { temp: 0 } }],
  ['result', 'TASK_all OK', { attrs: { temp: 0, kind: 1, switch: true } }, { attrs: { temp: 0, kind: '1' } }],
  [
    'result',
    'TASK_all TASK_more TASK_water OPTION_1 BACK OK',
    { attrs: { temp: 40, kind: 1, switch: true } },
  ],
  [
    'condition',
    'FALUT_ALERT ALERT_fault ALERT_tank ALERT_fault ALERT_fault OK',
    {
      attrsType: 'alert',
      alertAttrs: [[{ left: 'tank', opt: '==', right: '2' }], [{ left: 'fault', opt: '==', right: true }]],
    },
  ],
])('as a %s, %s puts its value into the scene', async (type, taps, written, ...[stored]) => {
  const entry = open(type, stored)
  for (const id of taps.split(' ')) await tap(id)
  expect(entry()).toMatchObject({ sno: 's1', productKey, ...written })
  expect(openedPages).toEqual([type === 'condition' && !stored ? 'SceneSelectResult' : 'SceneDetail'])
  if ('attrs' in written) expect(entry()).toHaveProperty('attrs', written.attrs)
})

test('for an appliance that can’t be used in scenes, a text says so', async () => {
  await act(async () => void open('result', undefined, tasks.slice(-2)))
  expect(screen.queryByTestId('FALUT_ALERT')).toBeNull()
  expect(screen.getByText('The device is not supported as a result')).toBeTruthy()
})
