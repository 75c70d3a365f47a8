/*
 * Fetches the link for a share code and draws it as a QR code above the time until which it is
 * valid. DeviceSharePattern passes both values as route params. The link arrives asynchronously,
 * so the box stays empty until then.
 */
import { useEffect, useState } from 'react'
import { ScrollView, View } from 'react-native'
import { QrCode } from '@/components/pictures/QrCode'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { getDeviceShareLink } from '@/stores/scannedCodes/shareLinks'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'

/** A QR code that shares an appliance with everybody who scans it. */
export default function QRDeviceShare({ route }: ScreenProps<{ shareId: string; expiryTime: string }>) {
  const styles = sheet.useDynamicStyle()
  const { shareId = '', expiryTime } = route.params ?? {}
  const [link, setLink] = useState('')
  // `void` makes the effect return undefined; React would otherwise receive a promise where it
  // expects a cleanup function.
  useEffect(() => void getDeviceShareLink(shareId).then(setLink), [shareId])
  return (
    <ScrollView contentContainerStyle={styles.page}>
      <FontText style={styles.text}>{translate('PLEASE_USE_SCAN_TO_SCAN_THE_QRCODE')}</FontText>
      <View style={styles.box}>{!!link && <QrCode text={link} size={220} />}</View>
      <FontText style={[styles.text, styles.pale]}>
        {translate('THIS_QRCDE_IS_VALID_UNTIL', { time: expiryTime })}
      </FontText>
    </ScrollView>
  )
}

/**
 * The box of 260 less 20 of padding on each side leaves the 220 of the QR code, so these sizes
 * change together. Its fixed white ground gives the code a light margin in dark themes, too.
 */
const sheet = QStyleSheet.create({
  page: { alignItems: 'center', gap: 24, paddingHorizontal: spacing.side, paddingVertical: 40 },
  box: { width: 260, height: 260, padding: 20, borderRadius: spacing.corner, backgroundColor: '#fff' },
  text: { fontSize: 15, lineHeight: 22, textAlign: 'center', color: DynamicColors.titleTextColor },
  pale: { fontSize: 13, lineHeight: 20, color: DynamicColors.subTitleTextColor },
})
