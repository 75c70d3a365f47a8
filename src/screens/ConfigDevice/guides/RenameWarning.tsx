import { translate } from '@/config/i18n/translate'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

/** Warns that a renamed Wi-Fi has to be set again on all appliances that use it. */
export const RenameWarning = ({ locale }: { locale?: string }) => (
  <FontText style={sheet.useDynamicStyle().text}>
    {translate('RECONFIG_DEVICE_AFTER_RESET_ROUTER_NAME', { locale })}
  </FontText>
)

const sheet = QStyleSheet.create({
  text: { fontSize: 14, lineHeight: 21, color: DynamicColors.alertColor },
})
