import { Image, Pressable, StyleSheet } from 'react-native'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'

/** Position of the button, for the animated view around it. */
export const BACK_PLACE = { position: 'absolute', top: 50, left: 15 } as const

/** Leaves the report. It has the same place on all pages. */
export const BackButton = ({ onPress }: { onPress: () => void }) => (
  <Pressable
    {...testID('REPORT_BACK')}
    accessibilityRole="button"
    accessibilityLabel={translate('GO_BACK')}
    style={styles.area}
    onPress={onPress}
  >
    <Image
      source={require('@/assets/images/BreastPumpingAnnualReport/icon_back_1.png')}
      style={styles.arrow}
    />
  </Pressable>
)

const styles = StyleSheet.create({
  area: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center' },
  arrow: { width: 24, height: 24 },
})
