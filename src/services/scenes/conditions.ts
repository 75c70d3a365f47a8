/*
 * Translates the conditions of automatic scenes between the server's separate lists and the
 * editor's single array. The table `kinds` names the list for each type along with a reader and a
 * writer, and both exported directions walk through it. Reading attaches the original entry as
 * `kept`, and writing prefers that over the writer. An edited condition must therefore lose its
 * `kept`, or the edit isn't sent.
 */
import { phoneZone } from '@/services/clockZone'
import { type Fields, fieldsIn } from '@/services/request/readers'
import type { AutoSceneBody, ConditionList } from '@/services/rest/scenes'
import { getTimeString, sceneApiRepeatToRepeatString, toApiRepeat } from './repeat'
import type { ReportCondition, SceneCondition, TimerCondition } from './types'

/**
 * A manual start has no list on the server, so `writeConditions` leaves it out.
 */
type StoredCondition = Exclude<SceneCondition, { type: 'COMPLETE_MANUALLY' }>

/** How one kind of condition is read from the server's scenes, and written back. */
interface Kind<C extends StoredCondition> {
  /** The field of the server's scenes that lists conditions of this kind. */
  list: ConditionList
  read: (entry: Fields) => Omit<C, 'type'>
  write: (condition: C) => Fields
}

/**
 * A date wins over days of the week. The zone is then asked for that day and time, since a zone's
 * offset can change during the year.
 */
export const toTiming = ({ date, repeat, time }: Omit<TimerCondition, 'type'>) => ({
  ...(date ? { date } : { repeat: toApiRepeat(repeat) }),
  remark: '',
  time: getTimeString(time),
  zone: phoneZone(date && `${date} ${getTimeString(time)}`),
})

/**
 * Reads only the first comparison of a report; further ones survive only in `kept`. Alerts keep
 * their nested lists whole.
 */
function readReport({ sno, productKey, attrs, type, remark }: Fields): Omit<ReportCondition, 'type'> {
  const { taskType: label, dataType } = fieldsIn(remark)
  const attrsType = type || 'normal'
  const common = { sno, productKey, label, dataType, attrsType }
  if (attrsType === 'alert') return { ...common, alertAttrs: attrs, opt: '==' }
  // The comparisons come as lists within a list, and `flat` removes one level. Without any, the
  // condition gets empty attributes.
  const [first] = (Array.isArray(attrs) ? attrs : []).flat()
  if (!first) return { ...common, attrs: {}, opt: '==' }
  const { left, right, opt } = first
  // With `dataType` Boolean, '0' for `switch` gives `{ switch: false }` and '1' gives true. Other
  // types keep the value as it came.
  return { ...common, attrs: { [left]: dataType === 'Boolean' ? right !== '0' : right }, opt }
}

/**
 * The way back from `readReport`: `{ on: false }` of a Boolean becomes `[[{ left: 'on', opt: '==',
 * right: '0' }]]`. Only the first data point is written.
 */
function comparisonsOf({ attrs = {}, opt, dataType }: ReportCondition) {
  const isFlag = (value: unknown) => dataType === 'Boolean' && typeof value === 'boolean'
  return Object.entries(attrs)
    .slice(0, 1)
    .map(([left, value]) => [{ left, opt, right: String(isFlag(value) ? Number(value) : value) }])
}

/**
 * The mapped type demands an entry for each stored type. The order here is also the order in which
 * opened conditions appear, whatever their order was before saving.
 */
const kinds: { [C in StoredCondition as C['type']]: Kind<C> } = {
  DEVICE_REPORT: {
    list: 'conditionDeviceReport',
    read: readReport,
    write: (condition) => {
      const { label, dataType, attrsType, alertAttrs, productKey, sno } = condition
      return {
        remark: JSON.stringify({ taskType: label, dataType }),
        attrsType,
        type: attrsType,
        attrs: attrsType === 'alert' ? alertAttrs : comparisonsOf(condition),
        productKey,
        sno,
      }
    },
  },
  TIMER: {
    list: 'conditionTiming',
    // "07:05" becomes hour 7 and minute 5.
    read: ({ repeat, time, date }) => {
      const [hour, min] = String(time).split(':').map(Number)
      return { repeat: sceneApiRepeatToRepeatString(repeat), time: { hour, min }, date }
    },
    write: toTiming,
  },
  FENCE: {
    list: 'conditionEnclosure',
    read: ({ latitude, longitude, radius, status }) => ({ latitude, longitude, radius, status }),
    write: ({ latitude, longitude, radius, status }) => ({ latitude, longitude, radius, status }),
  },
  WEATHER: {
    list: 'conditionWeather',
    read: ({ left, right, opt, cityName, latitude, longitude }) => ({
      left,
      right,
      opt,
      cityName,
      latitude,
      longitude,
    }),
    write: ({ left, right, opt, cityName, latitude, longitude }) => ({
      cityName,
      latitude,
      longitude,
      opt,
      right,
      left,
      unit: 'C',
      zone: phoneZone(),
    }),
  },
}

/** Reads all conditions of a scene from the server. */
export const readConditions = (scene: AutoSceneBody) =>
  Object.entries(kinds).flatMap(([type, { list, read }]) =>
    (scene[list] ?? []).map((kept) => ({ type, ...read(kept), id: kept.id, kept }) as SceneCondition),
  )

/**
 * The server's lists of conditions, all of which it expects, even empty ones. Conditions that nobody has edited are
 * sent back as they came.
 */
export function writeConditions(conditions: SceneCondition[], homeId: number) {
  // Each kind yields its list even if no condition matches, so a deleted condition's list is sent
  // empty and replaces the old one.
  const lists = Object.fromEntries(
    Object.entries(kinds).map(([type, { list, write }]) => [
      list,
      conditions
        .filter((condition) => condition.type === type)
        .map((condition): Fields => condition.kept ?? write(condition as never)),
    ]),
  ) as Record<ConditionList, Fields[]>
  return {
    ...lists,
    // The server sends a geofence's id as `id`, and wants it back as `conditionId`.
    conditionEnclosure: lists.conditionEnclosure.map(({ id, ...place }) => ({
      ...place,
      conditionId: id,
      homeId,
    })),
  }
}
