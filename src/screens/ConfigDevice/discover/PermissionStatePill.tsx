import { observer } from 'mobx-react'
import { TouchableOpacity, View } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { tavemiTheme } from '@/theme/palettes'

interface Props {
  hasPermission: boolean
  /** Its colour while the permission is missing. */
  colour?: string
  /** Left out in a row that handles the tap itself: HTML allows no button within a button. */
  onPress?: () => void
}

/** Shows that a permission is granted, or a button to grant it. */
export const PermissionStatePill = observer(function PermissionStatePill(props: Props) {
  const { hasPermission, colour = tavemiTheme.TINT_COLOR, onPress } = props
  const styles = sheet.useDynamicStyle()
  const pill = (
    <View
      style={[styles.pill, hasPermission ? styles.granted : { borderColor: colour, backgroundColor: colour }]}
    >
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
  },
  granted: { borderColor: DynamicColors.borderBottomColor },
  label: { fontSize: 13, lineHeight: 18, color: '#fff' },
  grantedLabel: { color: DynamicColors.subTitleTextColor },
})
