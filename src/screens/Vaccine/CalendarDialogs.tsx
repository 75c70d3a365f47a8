/*
 * Builds two dialogs from one private component, which does the layout and the blocking while
 * busy; the exported ones only bind their texts. Both are controlled from outside: `visible` opens
 * and closes them, and a button press is just reported through `onConfirm` or `onCancel`.
 */
import { ButtonDialog } from '@/components/layers/ButtonDialog'
import { QModal } from '@/components/layers/QModal'
import { translate } from '@/config/i18n/translate'
import { BROWN_TEXT } from '@/services/babies/growth'
import { FontText } from '@/theme/FontText'
import { DynamicColors } from '@/theme/kit'

interface Props {
  visible: boolean
  onConfirm: () => void
  onCancel: () => void
}

/**
 * These are source strings; they pass through `translate` at render, so the language isn't fixed
 * when the module loads.
 */
const OFFER = {
  title: '温馨提示',
  text: '已为宝宝整理好未来半年的接种计划，是否需要一键加入日程?',
  no: '暂不',
  yes: '加入日程',
}
/**
 * Needs the same four keys as `OFFER`, whose type `texts` has.
 */
const PERMISSION = {
  title: '开启日历权限',
  text: '同步接种日程需要访问您的手机日历，请先开启日历权限。',
  no: '取消',
  yes: '去开启',
}

/**
 * `loading` disables the "no" button and ignores taps outside, but `onRequestClose` stays
 * connected to `onCancel`.
 */
interface DialogProps extends Props {
  texts: typeof OFFER
  loading?: boolean
}

/** While it works only the phone's way back closes it. */
function CalendarDialog({ visible, texts, loading, onConfirm, onCancel }: DialogProps) {
  const color = DynamicColors.subTitleTextColor.useDynamicValue()
  return (
    <QModal transparent animationType="fade" visible={visible} onRequestClose={onCancel}>
      <ButtonDialog
        title={translate(texts.title)}
        content={
          // The dialog's own grey is hard to read at night.
          <FontText style={{ fontSize: 16, lineHeight: 24, textAlign: 'center', color }}>
            {translate(texts.text)}
          </FontText>
        }
        onPressOutside={loading ? undefined : onCancel}
        buttons={[
          { text: translate(texts.no), disabled: loading, onClick: onCancel },
          {
            text: translate(texts.yes),
            color: BROWN_TEXT,
            loading,
            onClick: onConfirm,
          },
        ]}
      />
    </QModal>
  )
}

export const CalendarFirstPromptDialog = (props: Props & { loading?: boolean }) => (
  <CalendarDialog {...props} texts={OFFER} />
)

/**
 * Takes no `loading`, so cancelling stays possible throughout.
 */
export const CalendarPermissionDialog = (props: Props) => <CalendarDialog {...props} texts={PERMISSION} />
