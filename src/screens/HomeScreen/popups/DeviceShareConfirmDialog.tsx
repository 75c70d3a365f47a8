/*
 * Shows the product's icon and name with a question, and hands the offer's code to the deviceShare
 * store when the user confirms. The offer itself controls visibility: the dialog is open as long
 * as the parent passes one, and onClose asks the parent to clear it. After a successful acceptance
 * the device list is loaded again, so that the new device can appear.
 */
import { observer } from 'mobx-react'
import { View } from 'react-native'
import { useLastDefined } from '@/components/hooks/useLastDefined'
import { DialogModal } from '@/components/layers/DialogModal'
import { DeviceIcon } from '@/components/pictures/SvgPicture'
import { translate } from '@/config/i18n/translate'
import type { OfferedDevice } from '@/services/homeLinks'
import { getItemForPk, getProductName } from '@/services/products/productService'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

/** Asks whether to accept a device that was shared by a link. */
export const DeviceShareConfirmDialog = observer(function DeviceShareConfirmDialog(props: {
  offer?: OfferedDevice
  onClose: () => void
}) {
  const { offer, onClose } = props
  const { deviceList, deviceShare, language } = useStore()
  const styles = sheet.useDynamicStyle()
  // Taken from the last offer and not the current one, so the icon and name stay in place while
  // the dialog closes after the offer is cleared.
  const productKey = useLastDefined(offer)?.productKey
  const icon = getItemForPk(productKey)?.icon
  // Closes first, so the dialog doesn't wait for the network. The offer of this render is still
  // held by the closure after the parent clears it. If the acceptance fails, the list isn't loaded
  // again.
  const accept = async () => {
    onClose()
    if (offer && (await deviceShare.acceptShare(offer.code)).success) void deviceList.getDeviceList(true)
  }
  return (
    <DialogModal
      visible={Boolean(offer)}
      title={translate('设备分享')}
      content={
        <View style={styles.content}>
          <View style={styles.panel}>
            <DeviceIcon source={icon ? { uri: icon } : undefined} style={styles.picture} />
            <FontText fontFamily="SHB" style={styles.name}>
              {(productKey && getProductName(productKey, language.key)) || '-'}
            </FontText>
          </View>
          <FontText style={styles.question}>{translate('收到新的设备分享，要接受分享吗？')}</FontText>
        </View>
      }
      buttons={[
        { text: translate('CANCEL'), onClick: onClose },
        { text: translate('CONFIRM'), tone: 'main', onClick: accept },
      ]}
    />
  )
})

/**
 * The content is centred, but the panel stretches to the full width so that its background doesn't
 * shrink to the product's name.
 */
const sheet = QStyleSheet.create({
  content: { alignItems: 'center' },
  panel: {
    alignSelf: 'stretch',
    alignItems: 'center',
    gap: 8,
    padding: 16,
    borderRadius: 14,
    backgroundColor: DynamicColors.screenBackgroundGaryColor,
  },
  picture: { width: 80, height: 80 },
  name: { fontSize: 15, lineHeight: 20, textAlign: 'center', color: DynamicColors.titleTextColor },
  question: {
    marginTop: 14,
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'center',
    color: DynamicColors.subTitleTextColor,
  },
})
