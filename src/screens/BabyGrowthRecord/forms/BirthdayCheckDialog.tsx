import { DialogModal } from '@/components/layers/DialogModal'
import { translate } from '@/config/i18n/translate'
import { TINT_COLOR } from '@/theme/palettes'

interface Props {
  visible: boolean
  submitting: boolean
  onSaveOnly: () => void
  onSaveAndEditBirthday: () => void
  /** Back to the form, where the day can be changed. */
  onClose: () => void
}

/** Shown when a measurement is dated before the baby's birth: asks whether the birthday is right. */
export const BirthdayCheckDialog = ({ visible, submitting, onClose, ...props }: Props) => (
  <DialogModal
    visible={visible}
    title={translate('请核对宝宝生日')}
    content={translate('宝宝的生日数据存在偏差。建议修改正确宝宝信息，以提供更好的成长档案记录及建议。')}
    onPressOutside={submitting ? undefined : onClose}
    buttons={[
      { text: translate('仅保存'), disabled: submitting, onClick: props.onSaveOnly },
      {
        text: translate('保存并修改生日'),
        color: TINT_COLOR,
        disabled: submitting,
        onClick: props.onSaveAndEditBirthday,
      },
    ]}
  />
)
