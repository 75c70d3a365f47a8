import { Image, View } from 'react-native'
import { translate, translateAll } from '@/config/i18n/translate'
import { settings } from '@/config/settings'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

/** How to hold the phone to an appliance. */
export function NFCConfig() {
  const styles = sheet.useDynamicStyle()
  const begin = translateAll(['NFC_CONIFG_SETP_TIP_1_1', 'TO_TOUCH', 'NFC_CONIFG_SETP_TIP_1_2'])
  return (
    <View style={styles.guide}>
      <Image
        accessible={false}
        resizeMode="contain"
        source={{ uri: settings.guidePictures.nfc }}
        style={styles.picture}
      />
      <View style={styles.line} />
      <FontText style={styles.title}>{translate('NFC_CONIFG_TIP')}</FontText>
      <FontText style={styles.text}>{begin.join('')}</FontText>
      <FontText style={styles.text}>{translate('NFC_CONIFG_SETP_TIP_2')}</FontText>
    </View>
  )
}

const sheet = QStyleSheet.create({
  guide: { gap: 12 },
  picture: { width: '100%', height: 220, tintColor: DynamicColors.normalTextColor },
  line: { height: 1, backgroundColor: DynamicColors.borderBottomColor },
  title: { fontSize: 16, lineHeight: 24, fontWeight: 'bold', color: DynamicColors.titleTextColor },
  text: { fontSize: 16, lineHeight: 24, color: DynamicColors.titleTextColor },
})
