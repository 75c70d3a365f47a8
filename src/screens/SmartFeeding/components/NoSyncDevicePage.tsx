/*
 * Lays out a centred page with a title, the caller's subtitle, a picture and two ways to go on:
 * the wide gradient button calls `onAddDevice`, the plain text link below it `onManualRecord`. The
 * page keeps no state and does no navigation itself, so what follows a press is up to the caller.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { Image, ScrollView, TouchableOpacity, View } from 'react-native'
import { Picture } from '@/components/pictures/Picture'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { TINT_COLOR, tavemiTheme } from '@/theme/palettes'

interface Props {
  /**
   * Shown exactly as given, so the caller passes text that is already translated; the title and
   * both button texts are translated here.
   */
  subtitle: string
  onAddDevice: () => void
  onManualRecord: () => void
}

/** Shown when the user has neither an appliance nor a record. */
export function NoSyncDevicePage({ subtitle, onAddDevice, onManualRecord }: Props) {
  // The sheet holds dynamic colours, so the styles are resolved during the render instead of being
  // read from `sheet` directly.
  const styles = sheet.useDynamicStyle()
  return (
    <ScrollView contentContainerStyle={styles.page}>
      <FontText style={styles.title}>{translate('选择同步设备')}</FontText>
      <FontText style={styles.text}>{subtitle}</FontText>
      <Image source={require('@/assets/images/smartFeeding/no_device.png')} style={styles.picture} />
      <TouchableOpacity
        accessibilityRole="button"
        {...testID('ADD_DEVICE')}
        style={styles.wide}
        onPress={onAddDevice}
      >
        <LinearGradient
          colors={['#FF9A5C', TINT_COLOR]}
          start={{ x: 0, y: 0 }}
          end={{ x: 1, y: 0 }}
          style={styles.button}
        >
          <View style={styles.disc}>
            <Picture source={require('@/assets/images/add.png')} style={styles.plus} />
          </View>
          <FontText style={styles.buttonText}>{translate('去添加设备')}</FontText>
        </LinearGradient>
      </TouchableOpacity>
      <TouchableOpacity
        accessibilityRole="button"
        {...testID('ADD_RECORD')}
        style={styles.link}
        onPress={onManualRecord}
      >
        <FontText style={styles.text}>{translate('手动记录数据')}</FontText>
      </TouchableOpacity>
    </ScrollView>
  )
}

/**
 * `flexGrow` lets the content fill a tall screen, where it is centred, and still scroll on a small
 * one. `wide` stretches the button against the centring of `page`. The picture gives way on narrow
 * screens: at a width of 360, the padding of 32 on both sides leaves 296 of its 320.
 */
const sheet = QStyleSheet.create({
  page: {
    flexGrow: 1,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 32,
    paddingVertical: 24,
    gap: 8,
  },
  title: {
    fontSize: 20,
    lineHeight: 28,
    fontWeight: '600',
    textAlign: 'center',
    color: DynamicColors.titleTextColor,
  },
  text: { fontSize: 14, lineHeight: 20, textAlign: 'center', color: tavemiTheme.DARK_GARY_COLOR },
  picture: { width: 320, height: 220, maxWidth: '100%', marginVertical: 16 },
  wide: { alignSelf: 'stretch' },
  button: {
    minHeight: 50,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    borderRadius: 25,
  },
  disc: {
    width: 22,
    height: 22,
    borderRadius: 11,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#fff',
  },
  plus: { width: 14, height: 14, tintColor: TINT_COLOR },
  buttonText: { fontSize: 17, lineHeight: 24, fontWeight: '600', color: '#fff' },
  link: { minHeight: 44, paddingHorizontal: 20, justifyContent: 'center' },
})
