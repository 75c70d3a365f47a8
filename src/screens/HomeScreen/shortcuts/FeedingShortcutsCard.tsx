/*
 * Draws a titled bar of shortcuts, with `AssistantButton` at the other end of the title line. The
 * entries come from the `SHORTCUTS` table; a tap opens the entry's route, or the login page when
 * nobody is logged in. `SectionProps` is declared here but `ExploreSection` takes it too, so a
 * change to it concerns both sections.
 */
import { observer } from 'mobx-react'
import {
  type ImageSourcePropType,
  Platform,
  type StyleProp,
  TouchableOpacity,
  View,
  type ViewStyle,
} from 'react-native'
import { Picture } from '@/components/pictures/Picture'
import { isLoggedIn } from '@/config/globals'
import { type TextKey, translate } from '@/config/i18n/translate'
import type { RouteName } from '@/services/navigation'
import { goToLoginPage, navigation } from '@/services/navigation'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { AssistantButton } from './AssistantButton'
import { SectionTitle } from './SectionTitle'

/**
 * The platform can't change while the app runs, so it may be read once for the sizes below.
 */
const isAndroid = Platform.OS === 'android'

/**
 * Shown in this order. The route is also the React key, so no two entries may share one. The
 * entries divide the width equally, so another one makes all of them narrower.
 */
const SHORTCUTS: { titleKey: TextKey; icon: ImageSourcePropType; route: RouteName }[] = [
  {
    titleKey: '宝宝档案',
    icon: require('@/assets/images/home/feeding_baby.png'),
    route: 'BabyGrowthRecord',
  },
  { titleKey: '吸奶记录', icon: require('@/assets/images/home/feeding_pump.png'), route: 'SuckRecordHome' },
  { titleKey: '喂养记录', icon: require('@/assets/images/home/feeding_bottle.png'), route: 'FeedRecordHome' },
  { titleKey: '接种提醒', icon: require('@/assets/images/home/feeding_vaccine.png'), route: 'Vaccine' },
]

export interface SectionProps {
  /** The parent already has space at its sides. */
  embedInsidePaddedContainer?: boolean
  /**
   * Stands last in the style array, so a `marginHorizontal` given here replaces the section's own.
   */
  style?: StyleProp<ViewStyle>
}

/** Shortcuts to the baby's records. */
export const FeedingShortcutsCard = observer(function FeedingShortcutsCard(props: SectionProps) {
  const { embedInsidePaddedContainer = false, style } = props
  const styles = sheet.useDynamicStyle()
  return (
    <View style={[!embedInsidePaddedContainer && styles.withSpace, style]}>
      <View style={styles.head}>
        <SectionTitle>{translate('智能喂养')}</SectionTitle>
        <AssistantButton />
      </View>
      <View style={styles.bar}>
        {SHORTCUTS.map(({ titleKey, icon, route }) => (
          <TouchableOpacity
            key={route}
            accessibilityRole="button"
            activeOpacity={0.7}
            style={styles.entry}
            onPress={() => (isLoggedIn() ? navigation.navigate(route) : goToLoginPage())}
          >
            <Picture source={icon} style={styles.icon} />
            <FontText numberOfLines={1} style={styles.label}>
              {translate(titleKey)}
            </FontText>
          </TouchableOpacity>
        ))}
      </View>
    </View>
  )
})

/**
 * Icons are smaller on Android, 25 instead of 30, as is the label's text, 11 instead of 13.
 */
const size = isAndroid ? 25 : 30
/**
 * In an entry, `minWidth: 0` together with the label's `maxWidth` makes a long translation end in
 * an ellipsis instead of pushing its neighbours aside.
 */
const sheet = QStyleSheet.create({
  withSpace: { marginHorizontal: spacing.side },
  head: { flexDirection: 'row', justifyContent: 'space-between' },
  bar: { flexDirection: 'row', borderRadius: 18, backgroundColor: DynamicColors.cardBackgroundColor },
  entry: { flex: 1, minWidth: 0, alignItems: 'center', paddingVertical: 16, paddingHorizontal: 4, gap: 8 },
  icon: { width: size, height: size },
  label: {
    maxWidth: '100%',
    fontSize: isAndroid ? 11 : 13,
    lineHeight: 18,
    color: DynamicColors.titleTextColor,
  },
})
