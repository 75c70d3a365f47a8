/*
 * Reads and changes two separate collections of pump modes, each under its own base path, through
 * one shared caller that puts "tavemi/app/" in front. Ids and keys that go into an address are
 * escaped with `at`, while those in a body are sent as they are. No reader checks the answers, so
 * callers must do so.
 */
import { callsTo } from '../request/calls'
import { pathSegment as at } from '../request/path'

type Id = string | number
type Values = Record<string, unknown>

const call = callsTo('tavemi/app/')

// --- Comfort cycles, kept for all appliances of a product

const CYCLES = 'devices/comfort_cycle_modes'

export const fetchRepeatList = (productKey: string) => call('GET', `${CYCLES}?productKey=${at(productKey)}`)
export const addRepeat = (mode: Values) => call('POST', CYCLES, mode)
export const updateRepeat = (mode: Values) => call('PUT', CYCLES, mode)
export const deleteRepeat = (id: Id) => call('DELETE', `${CYCLES}/${at(id)}`)
export const putRepeatSort = (order: unknown) => call('PUT', `${CYCLES}/sorted_location`, order)

// --- Modes that somebody has made for one appliance

const MODES = 'device/custom_mode'

interface ModeOwner {
  productKey: string
  sno?: string
}

/**
 * Without `sno` the parameter is still sent, but empty: "product_key=P&sno=".
 */
export const getCustomMode = ({ productKey, sno = '' }: ModeOwner) =>
  call('GET', `${MODES}?product_key=${at(productKey)}&sno=${at(sno)}`)
export const getCustomModeWithScene = ({ productKey, sno = '', homeId }: ModeOwner & { homeId: Id }) =>
  call('GET', `${MODES}/with_scene?product_key=${at(productKey)}&home_id=${at(homeId)}&sno=${at(sno)}`)
export const postCustomMode = ({ productKey, modeContent, sno }: ModeOwner & { modeContent: unknown }) =>
  call('POST', MODES, { productKey, modeContent, sno })
export const putCustomMode = ({
  id,
  productKey,
  modeContent,
}: {
  id: Id
  productKey: string
  modeContent: unknown
}) => call('PUT', MODES, { id, productKey, modeContent })
/**
 * Takes a list and sends it as the body, so a single mode needs an array too, such as `[7]`.
 * deleteRepeat instead puts its one id into the path.
 */
export const deleteCustomMode = (ids: Id[]) => call('DELETE', MODES, { ids })
