import { observer } from 'mobx-react'
import { TouchableOpacity, View } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { tavemiTheme } from '@/theme/palettes'

interface Props {
  hasPermission: boolean
  /** Left out in a row that handles the tap itself: HTML allows no button within a button. */
  onPress?: () => void
}

/** Shows that a permission is granted, or a button to grant it. */
export const PermissionStatePill = observer(function PermissionStatePill({ hasPermission, onPress }: Props) {
  const styles = sheet.useDynamicStyle()
  const pill = (
    <View style={[styles.pill, hasPermission && styles.granted]}>
      <FontText style={[styles.label, hasPermission && styles.grantedLabel]}>
        {translate(hasPermission ? 'AUTH_ENABLED' : 'GO_TO_ENABLE')}
      </FontText>
    </View>
  )
  if (hasPermission || !onPress) return pill
  return (
    <TouchableOpacity accessibilityRole="button" hitSlop={6} onPress={onPress}>
      {pill}
    </TouchableOpacity>
  )
})

const sheet = QStyleSheet.create({
  pill: {
    minWidth: 72,
    height: 34,
    borderRadius: 17,
    paddingHorizontal: 14,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: tavemiTheme.TINT_COLOR,
    backgroundColor: tavemiTheme.TINT_COLOR,
  },
  granted: { borderColor: DynamicColors.borderBottomColor, backgroundColor: 'transparent' },
  label: { fontSize: 13, lineHeight: 18, color: '#fff' },
  grantedLabel: { color: DynamicColors.subTitleTextColor },
})
