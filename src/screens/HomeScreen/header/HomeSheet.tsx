/*
 * Lists the user's homes in a bottom sheet, with the current one marked, and below them a row for
 * managing homes and one to cancel. The parent owns the visibility; the sheet asks to be closed
 * through onClose. Picking a home changes the homes store, and the screens that observe it follow
 * from there.
 */
import { observer } from 'mobx-react'
import { ScrollView, TouchableOpacity, useWindowDimensions, View } from 'react-native'
import { BottomSheet } from '@/components/layers/BottomSheet'
import { Picture } from '@/components/pictures/Picture'
import { translate } from '@/config/i18n/translate'
import { getFirstAreaDefaultName, getFirstAreaName } from '@/config/templateAccess'
import { testID } from '@/config/utils/testID'
import { getHomeName, getShareSubName } from '@/services/homes/names'
import { navigation } from '@/services/navigation'
import { StatisticsUtil } from '@/services/statistics'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { HomeIcon } from './HomeIcon'

/** Bottom sheet to switch to another home or to open the settings of the homes. */
export const HomeSheet = observer(function HomeSheet(props: { visible: boolean; onClose: () => void }) {
  const { visible, onClose } = props
  const { homes } = useStore()
  const styles = sheet.useDynamicStyle()
  // The list may take up half the window, 400 of 800, and scrolls beyond that. The rows for
  // managing and cancelling lie outside the scroll view, so a long list can't push them out of
  // reach.
  const { height } = useWindowDimensions()

  // Also runs for the home that is already current: the tap is counted, the home is selected again
  // and the sheet closes.
  const choose = (homeId: number) => {
    // Not awaited, so the switch doesn't depend on the statistics.
    void StatisticsUtil.postCalculateEvent({ id: 'SelectHomeCount' })
    homes.selectHome(homeId)
    onClose()
  }
  const manage = () => {
    // The sheet's visibility is state of the header, which may stay mounted beneath the new page.
    // Without closing first, the sheet could still be open on the way back.
    onClose()
    navigation.navigate('HomeManager')
  }
  return (
    <BottomSheet visible={visible} onClose={onClose} style={styles.sheet}>
      <ScrollView style={{ maxHeight: height * 0.5 }}>
        {homes.data.map((home, index) => {
          // Empty for a home without a sharer to name, which then has a single line of text.
          const sharer = getShareSubName(home)
          // Sets the font, the check mark and the checked state for screen readers together, so
          // that they can't disagree.
          const isCurrent = home.id === homes.current
          // The key follows the home's ID, so a row keeps its identity when the order changes,
          // while the test ID follows the position in the list.
          return (
            <TouchableOpacity
              key={home.id}
              {...testID(`FAMILY_${index}`)}
              accessibilityRole="radio"
              aria-checked={isCurrent}
              style={styles.row}
              onPress={() => choose(home.id)}
            >
              <HomeIcon home={home} />
              <View style={styles.texts}>
                <FontText numberOfLines={1} fontFamily={isCurrent ? 'SHM' : 'SHN'} style={styles.name}>
                  {getHomeName(home) || getFirstAreaDefaultName()}
                </FontText>
                {!!sharer && (
                  <FontText numberOfLines={1} style={styles.sharer}>
                    {sharer}
                  </FontText>
                )}
              </View>
              {isCurrent && (
                <Picture
                  source={require('@/assets/images/home_icon_set_device_check_white.png')}
                  style={styles.check}
                />
              )}
            </TouchableOpacity>
          )
        })}
      </ScrollView>
      <TouchableOpacity
        {...testID('FAMILY_MANAGER')}
        accessibilityRole="button"
        style={[styles.row, styles.manage]}
        onPress={manage}
      >
        <FontText style={styles.name}>{translate('HOME_MANAGE', { name: getFirstAreaName() })}</FontText>
      </TouchableOpacity>
      <TouchableOpacity accessibilityRole="button" style={[styles.row, styles.cancel]} onPress={onClose}>
        <FontText style={styles.name}>{translate('CANCEL')}</FontText>
      </TouchableOpacity>
    </BottomSheet>
  )
})

/**
 * Thin line above the row for managing homes; the cancel row has a band of 8 instead, which sets
 * it apart from the choices.
 */
const line = { borderTopWidth: 1, borderTopColor: DynamicColors.borderBottomColor }
/**
 * A minimum height of 56 keeps rows with and without a sharer equally high: name, sharer and
 * padding take 22 + 16 + 16 = 54, and the name alone 38.
 */
const sheet = QStyleSheet.create({
  sheet: { paddingTop: 12 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    minHeight: 56,
    paddingHorizontal: 24,
    paddingVertical: 8,
  },
  texts: { flex: 1, minWidth: 0 },
  name: { fontSize: 16, lineHeight: 22, color: DynamicColors.titleTextColor },
  sharer: { fontSize: 12, lineHeight: 16, color: DynamicColors.subTitleTextColor },
  check: { width: 16, height: 12, marginLeft: 12, tintColor: DynamicColors.tintColor },
  manage: { ...line, justifyContent: 'center' },
  cancel: { justifyContent: 'center', borderTopWidth: 8, borderTopColor: DynamicColors.borderBottomColor },
})
