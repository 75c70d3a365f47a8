/*
 * Builds one dialog with links to the two documents and the buttons for refusing and agreeing,
 * then shows it either in a modal or as a plain view. It keeps no state: a press only calls the
 * caller's function, and the caller decides through `visible` when the dialog goes away.
 */
import { observer } from 'mobx-react'
import { ButtonDialog } from '@/components/layers/ButtonDialog'
import { DialogModal } from '@/components/layers/DialogModal'
import { type TextKey, translate } from '@/config/i18n/translate'
import { linkColour } from '@/theme/colours'
import { FontText } from '@/theme/FontText'
import { DynamicColors } from '@/theme/kit'

interface CheckLicenseModalProps {
  visible: boolean
  onAgree: () => void
  onDisagree: () => void
  onPressUserLicense: () => void
  onPressPrivacyLicense: () => void
  /** Drawn as a plain view: on the carrier's native log-in page no modal can open. */
  inline?: boolean
}

/** Asks people to agree to the terms, before an action that needs it. */
export const CheckLicenseModal = observer(function CheckLicenseModal(props: CheckLicenseModalProps) {
  const { visible, inline } = props
  const grey = DynamicColors.normalTextGaryColor.useDynamicValue()

  // `key` names the document; its translation is put into the pattern of DOCUMENT_TITLE.
  const link = (key: TextKey, onPress: () => void) => (
    <FontText accessibilityRole="link" style={{ color: linkColour }} onPress={onPress}>
      {translate('DOCUMENT_TITLE', { title: translate(key) })}
    </FontText>
  )
  // Shared by both ways of showing it. The blank before the first link is added only where the
  // text ends in a Latin letter, a digit or an underscore, so a Chinese text runs straight into
  // the link.
  const dialog = {
    title: translate('CHECK_LICENSE_MODAL_TITLE'),
    content: (
      <FontText style={{ fontSize: 16, lineHeight: 22, textAlign: 'center', color: grey }}>
        {/* The English text ends without a blank. */}
        {translate('CHECK_LICENSE_MODAL_CONTENT').replace(/\w$/, '$& ')}
        {link('USER_DEAL', props.onPressUserLicense)}
        {translate('AND')}
        {link('PRIVATE_DEAL', props.onPressPrivacyLicense)}
      </FontText>
    ),
    buttons: [
      { text: translate('DISAGREE'), onClick: props.onDisagree },
      { text: translate('AGREED'), tone: 'main' as const, onClick: props.onAgree },
    ],
  }
  if (!inline) return <DialogModal visible={visible} {...dialog} />
  // The plain view isn't told about `visible`, so it has to be left out while hidden.
  return visible ? <ButtonDialog {...dialog} windowsStyle={{ borderRadius: 18 }} /> : null
})
