import { observer } from 'mobx-react'
import { ButtonDialog } from '@/components/layers/ButtonDialog'
import { DialogModal } from '@/components/layers/DialogModal'
import { translate } from '@/config/i18n/translate'
import { FontText } from '@/theme/FontText'
import { DynamicColors } from '@/theme/kit'

interface CheckLicenseModalProps {
  visible: boolean
  onAgree: () => void
  onDisagree: () => void
  onPressUserLicense: () => void
  onPressPrivacyLicense: () => void
  /** On another app's page, which can't hold a layer of ours: the prompt is a plain view there. */
  inline?: boolean
}

export const LINK_COLOUR = '#487ecc'

/** Asks to agree to the terms before something goes on. */
export const CheckLicenseModal = observer(function CheckLicenseModal(props: CheckLicenseModalProps) {
  const { visible, inline } = props
  const grey = DynamicColors.subTitleTextColor.useDynamicValue()
  const tint = DynamicColors.tintColor.useDynamicValue()
  const card = DynamicColors.cardBackgroundColor.useDynamicValue()

  const link = (key: string, onPress: () => void) => (
    <FontText
      accessibilityRole="link"
      style={{ color: LINK_COLOUR }}
      onPress={onPress}
    >{`《${translate(key)}》`}</FontText>
  )
  const dialog = {
    title: translate('CHECK_LICENSE_MODAL_TITLE'),
    content: (
      <FontText style={{ fontSize: 16, lineHeight: 24, textAlign: 'center', color: grey }}>
        {translate('CHECK_LICENSE_MODAL_CONTENT')}
        {link('USER_DEAL', props.onPressUserLicense)}
        {translate('AND')}
        {link('PRIVATE_DEAL', props.onPressPrivacyLicense)}
      </FontText>
    ),
    backgroundColor: card,
    buttons: [
      { text: translate('DISAGREE'), onClick: props.onDisagree },
      { text: translate('AGREED'), color: tint, onClick: props.onAgree },
    ],
  }
  if (!inline) return <DialogModal visible={visible} {...dialog} />
  return visible ? <ButtonDialog {...dialog} /> : null
})
