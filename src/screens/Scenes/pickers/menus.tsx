import { Platform } from 'react-native'
import { SvgIcon } from '@/components/pictures/SvgIcon'
import { DeviceIcon } from '@/components/pictures/SvgPicture'
import { getSceneConditionsConfig } from '@/config/templateAccess'
import { navigation } from '@/services/navigation'
import { isBLE } from '@/services/products/abilities'
import { getItemForPk } from '@/services/products/productService'
import { CONDITION_TYPES, RESULTS_TYPES } from '@/services/scenes/kinds'
import type { SceneDeviceEntry, SceneRecord } from '@/services/scenes/types'
import { StatisticsUtil } from '@/services/statistics'
import type { RootStores } from '@/stores/registry'
import { getCurrentHomeDevices } from '@/stores/scenes/homeDevices'
import { dialogTextColour } from '@/theme/colours'
import type { TaskIndex } from '../flow'
import type { MenuEntry } from './MenuCards'

const ICON = 28

const isSwitchedOff = (kind: string) =>
  getSceneConditionsConfig()?.some(({ id, enabled }) => id === kind && enabled === false) ?? false

/** A manual scene has no other condition, and an automatic one never becomes manual. */
export function offeredConditions({ scenesType, conditions }: SceneRecord, taskIndex: TaskIndex) {
  const canBeManual = scenesType !== 'AUTO' && (taskIndex === 'new' || !conditions.length)
  return CONDITION_TYPES.filter(
    ({ id }) =>
      (id !== 'COMPLETE_MANUALLY' || canBeManual) &&
      (id !== 'FENCE' || Platform.OS === 'ios') &&
      !isSwitchedOff(id),
  )
}

export const offeredResults = ({ conditions }: SceneRecord) =>
  RESULTS_TYPES.filter(
    ({ id }) =>
      id !== 'COMPLETE_MANUALLY' || (conditions[0]?.type !== id && !isSwitchedOff('COMPLETE_MANUALLY')),
  )

/** What the menus are counted by. */
type Usage = 'Manual' | 'Timing' | 'Weather' | 'Location' | 'Device' | 'Notification' | 'Delay'

/** What choosing each kind does, and what it counts as. */
export type Ways<T extends string> = Record<T, [Usage, () => unknown]>

const counted = (event: string, type: Usage, act: () => unknown) => () => {
  void StatisticsUtil.postCalculateEvent({ id: event, extra: { type } })
  return act()
}

export const kindEntries = <T extends string>(
  kinds: readonly { id: T; title: string; tips: string; icon: string }[],
  ways: Ways<T>,
  event: string,
): MenuEntry[] =>
  kinds.map(({ id, icon, ...texts }) => {
    const [type, act] = ways[id]
    const picture = <SvgIcon name={icon} size={ICON} color={dialogTextColour.value} />
    return { id, ...texts, icon: picture, onPress: counted(event, type, act) }
  })

type Stores = Pick<RootStores, 'homes' | 'deviceList'>

/** The appliances of the home that can start a scene, or those and the groups that one can command. */
export function deviceEntries(
  stores: Stores,
  type: 'condition' | 'result',
  taskIndex: TaskIndex,
  event: string,
): MenuEntry[] {
  const isInGroup = ({ sno }: SceneDeviceEntry) =>
    stores.deviceList.data.some((device) => device.sno === sno && device.groupID)
  return getCurrentHomeDevices(stores).flatMap((entry) => {
    const { productKey, sno, title, isGroup } = entry
    const product = getItemForPk(productKey)
    if (isBLE(product) || (isGroup && type === 'condition')) return []
    const asGroup = isGroup || (type === 'condition' && isInGroup(entry))
    const icon = { uri: (asGroup && product?.groupIcon) || product?.icon }
    const device = { ...entry, icon }
    return {
      id: `${isGroup ? 'GROUP' : 'DEVICE'}_${sno}`,
      title,
      icon: <DeviceIcon source={icon} style={{ width: ICON, height: ICON }} />,
      onPress: counted(event, 'Device', () =>
        navigation.push('SceneSelectDevice', { taskIndex, productKey, sno, type, device }),
      ),
    }
  })
}
