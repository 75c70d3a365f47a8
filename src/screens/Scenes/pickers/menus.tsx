import { SvgIcon } from '@/components/pictures/SvgIcon'
import { DeviceIcon } from '@/components/pictures/SvgPicture'
import { type TextKey, translate } from '@/config/i18n/translate'
import { getSceneConditionsConfig } from '@/config/templateAccess'
import { navigation } from '@/services/navigation'
import { isBLE } from '@/services/products/abilities'
import { getItemForPk } from '@/services/products/productService'
import type { SceneDeviceEntry } from '@/services/scenes/types'
import { StatisticsUtil } from '@/services/statistics'
import type { RootStores } from '@/stores/registry'
import { getCurrentHomeDevices } from '@/stores/scenes/homeDevices'
import { dialogTextColour } from '@/theme/colours'
import type { TaskIndex } from '../flow'
import type { MenuEntry } from './MenuCards'

const ICON = 22

const isSwitchedOff = (kind: string) =>
  getSceneConditionsConfig()?.some(({ id, enabled }) => id === kind && enabled === false) ?? false

/** A menu entry for a kind of condition or result that isn't about an appliance. */
interface MenuKind {
  title: TextKey
  tips?: TextKey
  /** Name of an icon. */
  icon: string
  /** Its name in the usage statistics. */
  usage: 'Manual' | 'Timing' | 'Weather' | 'Location' | 'Notification' | 'Delay'
  isOffered?: boolean
  choose: () => unknown
}
export type MenuKinds<T extends string> = Record<T, MenuKind>

const withStatistics = (event: string, type: MenuKind['usage'] | 'Device', act: () => unknown) => () => {
  void StatisticsUtil.postCalculateEvent({ id: event, extra: { type } })
  return act()
}

export const kindEntries = (kinds: MenuKinds<string>, event: string): MenuEntry[] =>
  Object.entries(kinds)
    .filter(([id, { isOffered = true }]) => isOffered && !isSwitchedOff(id))
    .map(([id, { title, tips, icon, usage, choose }]) => {
      const picture = <SvgIcon name={icon} size={ICON} color={dialogTextColour.value} />
      const texts = { title: translate(title), tips: tips && translate(tips) }
      return { id, ...texts, icon: picture, onPress: withStatistics(event, usage, choose) }
    })

type Stores = Pick<RootStores, 'homes' | 'deviceList'>

/** Menu entries for the home's appliances and, for a result, groups. */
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
      onPress: withStatistics(event, 'Device', () =>
        navigation.push('SceneSelectDevice', { taskIndex, productKey, sno, type, device }),
      ),
    }
  })
}
