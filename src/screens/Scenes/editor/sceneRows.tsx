import dayjs from 'dayjs'
import type { ReactElement } from 'react'
import { Platform } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { getSecondAreaDefaultName, getSecondAreaSupport } from '@/config/templateAccess'
import { hasRegionMap } from '@/services/locationService'
import { ports } from '@/services/ports'
import { getProductName } from '@/services/products/productService'
import { NOTIFICATION_TYPES } from '@/services/scenes/notificationTypes'
import { getTimeString, repeatText } from '@/services/scenes/repeat'
import type {
  NoticeResult,
  SceneCondition,
  SceneDeviceEntry,
  SceneListItem,
  SceneResult,
  TimerCondition,
  WeatherCondition,
} from '@/services/scenes/types'
import { alertNames, conditionText, resultText, type TaskText } from './taskTexts'

/** A condition or result as a row of texts. */
export interface SceneRow {
  /** Index in the scene's own list, which also holds entries that the app doesn't understand and shows no row for. */
  index: number
  uniqueKey: string
  name: string
  /** Name of the appliance's room. */
  subName?: string
  tips?: string
  /** Element that the appliance's panel draws before the tips. */
  panelElement?: ReactElement
  /** Further lines below. */
  extra?: string[]
  /** Greyed out: it can't be opened on this phone, or its appliance or scene is gone. */
  disabled?: boolean
}

type Texts = Omit<SceneRow, 'index' | 'uniqueKey'>

/** The appliances, places, scenes and people that conditions and results refer to by id. */
export interface SceneReferences {
  devices: SceneDeviceEntry[]
  /** Addresses for location conditions, by the condition's index. */
  addresses: Record<number, string>
  manualScenes: Pick<SceneListItem, 'id' | 'name'>[]
  contacts: { mobile: string; name?: string }[]
  /** The palette, for panels that draw their own texts. */
  theme: object
}

const asTips = ({ panelElement, text }: TaskText) => ({ panelElement, tips: text })

const ofDevice = (devices: SceneDeviceEntry[], sno: string) =>
  devices.find((device) => String(device.sno) === String(sno))

const roomOf = ({ roomName }: SceneDeviceEntry) =>
  getSecondAreaSupport() ? roomName || getSecondAreaDefaultName() : ''

/**
 * Name and room of an appliance. One that is no longer in the home gets its product's name: its entry is still part of
 * the scene, and can be deleted.
 */
const deviceTexts = (device: SceneDeviceEntry | undefined, productKey: string): Texts =>
  device
    ? { name: device.title, subName: roomOf(device) }
    : { name: getProductName(productKey, ports.languageKey()) || translate('DEVICE'), disabled: true }

const timerText = ({ date, repeat, time }: TimerCondition) => {
  const days = date ? dayjs(date).format('MM-DD') : repeatText(repeat)
  return `${days} ${getTimeString(time)}`
}

const QUANTITIES = {
  tmp: ['TEMPERATURE', '℃'],
  hum: ['HUMIDITY', '%'],
  pm25: ['ATTR_PM25', 'μg/m³'],
} as const

function weatherText({ left, opt, right, cityName = '' }: WeatherCondition) {
  if (left === 'sr' || left === 'ss') return `${cityName} ${translate(left === 'sr' ? 'SUNRISE' : 'SUNSET')}`
  if (!(left in QUANTITIES)) return ''
  const [quantity, unit] = QUANTITIES[left]
  return [cityName, translate(quantity), translate(opt === '>=' ? 'ABOVE' : 'BELOW'), `${right}${unit}`].join(
    ' ',
  )
}

function conditionTexts(condition: SceneCondition, index: number, references: SceneReferences): Texts {
  switch (condition.type) {
    case 'COMPLETE_MANUALLY':
      return { name: translate('MANUAL_EXECUTION'), tips: translate('CLICK_ON_THE_SCENE') }
    case 'TIMER':
      return { name: timerText(condition) }
    case 'WEATHER':
      return { name: weatherText(condition) }
    case 'FENCE': {
      const place = references.addresses[index] ?? translate('GEOGRAPHICAL_POSITION')
      const way = translate(condition.status === 'leave' ? 'LEAVE' : 'ARRIVE')
      return { name: `${way} ${place}`, disabled: !hasRegionMap || Platform.OS !== 'ios' }
    }
    case 'DEVICE_REPORT': {
      return {
        ...deviceTexts(ofDevice(references.devices, condition.sno), condition.productKey),
        ...asTips(conditionText(condition, references.theme)),
        extra: condition.attrsType === 'alert' ? alertNames(condition) : undefined,
      }
    }
  }
}

function noticeTexts({ notice }: NoticeResult, contacts: SceneReferences['contacts']): Texts | undefined {
  const kind = NOTIFICATION_TYPES.find(({ noticeType }) => noticeType === notice.noticeType)
  if (!kind) return undefined
  const targets = notice.targets?.split(',').filter(Boolean) ?? []
  const receivers = contacts.filter(({ mobile }) => !targets.length || targets.includes(mobile))
  const extra = receivers.map(({ mobile, name = '' }) => `${mobile}  ${name}`.trimEnd())
  return { name: translate(kind.text), extra: kind.id === 'NOTICE' ? undefined : extra }
}

const pauseText = (seconds: number) =>
  `${Math.floor(seconds / 60)}${translate('MINUTE')}${seconds % 60}${translate('SECONDS')}`

function resultTexts(result: SceneResult, references: SceneReferences): Texts | undefined {
  switch (result.type) {
    case 'COMPLETE_MANUALLY': {
      const scene = references.manualScenes.find(({ id }) => id === result.manualSceneId)
      return { name: translate('MANNUAL_SCENE'), tips: scene?.name, disabled: !scene }
    }
    case 'NOTICE':
      return noticeTexts(result, references.contacts)
    case 'DELAY':
      return { name: translate('DELAY'), tips: pauseText(result.delay) }
    case 'DEVICE_CTRL': {
      const device = ofDevice(references.devices, result.sno)
      const { sno, productKey } = result
      return {
        ...deviceTexts(device, productKey),
        ...asTips(
          resultText(
            result,
            device ?? { sno, productKey, title: '', roomName: '', icon: {} },
            references.theme,
          ),
        ),
      }
    }
    case 'OTHER':
      return undefined
  }
}

export const getConditions = (conditions: SceneCondition[], references: SceneReferences): SceneRow[] =>
  conditions.map((condition, index) => ({
    index,
    uniqueKey: String(condition.id ?? `new-${index}`),
    ...conditionTexts(condition, index, references),
  }))

export const getResults = (results: SceneResult[], references: SceneReferences): SceneRow[] =>
  results.flatMap((result, index) => {
    const texts = resultTexts(result, references)
    return texts ? { index, uniqueKey: result.uniqueKey, ...texts } : []
  })
