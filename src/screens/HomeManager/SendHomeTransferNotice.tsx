import { translate } from '@/config/i18n/translate'
import { getFirstAreaName } from '@/config/templateAccess'
import { Toast } from '@/services/toast'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { AccountForm } from './AccountForm'

/** Is to hand a home over to another account. No server takes that yet, and the page says so. */
export default function SendHomeTransferNotice() {
  const styles = sheet.useDynamicStyle()
  return (
    <AccountForm title={translate('转移')} onSend={() => Toast.error(translate('没有这个方法'))}>
      <FontText style={styles.note}>
        {`${translate('温馨提示')}: ${translate('转让家庭后，将从你的账号中移除该家庭。')}`}
      </FontText>
    </AccountForm>
  )
}

SendHomeTransferNotice.navigationOptions = () => ({
  title: translate('TRANSFERENCE_MEMBER', { name: getFirstAreaName() }),
})

const sheet = QStyleSheet.create({
  note: { marginHorizontal: 8, fontSize: 13, lineHeight: 20, color: DynamicColors.subTitleTextColor },
})
