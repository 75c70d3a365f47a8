/*
 * Shows the heading of the device list with a menu beside it. The menu is put together on each
 * render from the current home's layout and from whether the user owns that home. Choosing a
 * layout writes to the homes store, which the cards' layout is read from as well.
 */
import { observer } from 'mobx-react'
import { View } from 'react-native'
import type { MenuItem } from '@/components/layers/Popover'
import { PopoverMenu } from '@/components/layers/PopoverMenu'
import { Picture } from '@/components/pictures/Picture'
import { translate } from '@/config/i18n/translate'
import { navigation } from '@/services/navigation'
import { useStore } from '@/stores/context'
import { ColumnDirectionEnum } from '@/stores/homes/HomesStore'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

const { grid, list } = ColumnDirectionEnum

/** Title above the devices, with a menu to change their layout and to remove some. */
export const DeviceListTitleBar = observer(function DeviceListTitleBar() {
  const { homes } = useStore()
  const styles = sheet.useDynamicStyle()
  // A home without a stored direction counts as a grid here, the same default that readHome uses.
  const isList = homes.columnDirectionData[homes.current] === list
  // The first entry names the layout to switch to, not the present one: a list offers the grid,
  // and a grid offers the list. The array is new on each render, so the push below can't add its
  // entry twice.
  const items: MenuItem[] = [
    {
      title: translate(isList ? 'GRID_SHOW' : 'LIST_SHOW'),
      icon: isList
        ? require('@/assets/images/home/home_icon_grid.png')
        : require('@/assets/images/home/home_icon_list.png'),
      // The direction is kept per home, so the other homes keep theirs.
      onPress: () => homes.setColumnDirection(isList ? grid : list, homes.current),
    },
  ]
  // Members who don't own the home get a menu with the layout entry alone.
  if (homes.checkHomeOwner(false)) {
    items.push({
      title: translate('DELETE_DEVICE'),
      icon: require('@/assets/images/home/home_icon_delete.png'),
      onPress: () => navigation.navigate('RemoveDeviceScreen'),
    })
  }
  return (
    <View style={styles.bar}>
      <FontText accessibilityRole="header" fontFamily="SHM" style={styles.title}>
        {translate('设备')}
      </FontText>
      <PopoverMenu data={items} testId="FILTER_RIGHT_BUTTON" label={translate('MY_SCREEN_DEVICE_MANAGE')}>
        <Picture source={require('@/assets/images/home/home_icon_device_manage.png')} style={styles.icon} />
      </PopoverMenu>
    </View>
  )
})

/**
 * The left padding of 24 is the same inset that the scene strip's title and the header's bar use.
 */
const sheet = QStyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingLeft: 24,
    paddingRight: 10,
  },
  title: { fontSize: 18, lineHeight: 24, color: DynamicColors.normalTextColor },
  icon: { width: 20, height: 20, tintColor: DynamicColors.normalTextColor },
})
