/*
 * Wraps any content in a dialog with one button and a checkbox below the text. The tick is held
 * here and handed to onClose when the button is pressed; storing it is left to the caller.
 * NoticeText is the matching text style for the content, which callers use themselves, so they can
 * put it inside a scroll view or colour parts of it.
 */
import { observer } from 'mobx-react'
import { type ReactNode, useEffect, useState } from 'react'
import { Pressable, View } from 'react-native'
import { DialogModal } from '@/components/layers/DialogModal'
import { CircleCheckBox } from '@/components/rows/CircleCheckBox'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { dialogTextColour } from '@/theme/colours'
import { FontText } from '@/theme/FontText'
import { QStyleSheet } from '@/theme/kit'

interface Props {
  visible: boolean
  title?: string
  /**
   * A missing or empty text falls back to the default label.
   */
  buttonText?: string
  /** `forGood`: the user has ticked "don't show again". */
  onClose: (forGood: boolean) => void
  children: ReactNode
}

/** A notice with a checkbox for not showing it again. */
export const NoticeDialog = observer(function NoticeDialog(props: Props) {
  const { visible, title, buttonText, onClose, children } = props
  const styles = sheet.useDynamicStyle()
  const [forGood, setForGood] = useState(false)
  // The component can stay mounted while hidden, so the tick is cleared at each opening. Otherwise
  // a tick made for one announcement would also apply to the next.
  useEffect(() => {
    if (visible) setForGood(false)
  }, [visible])
  const toggle = () => setForGood(!forGood)
  return (
    <DialogModal
      visible={visible}
      title={title}
      windowsStyle={styles.window}
      content={
        <View>
          {children}
          <Pressable
            {...testID('NOT_AGAIN')}
            accessibilityRole="checkbox"
            aria-checked={forGood}
            style={styles.row}
            onPress={toggle}
          >
            <CircleCheckBox checked={forGood} style={styles.box} />
            <FontText style={styles.label}>{translate('下次不再提醒')}</FontText>
          </Pressable>
        </View>
      }
      buttons={[
        {
          text: buttonText || translate('我知道了'),
          tone: 'main',
          // Ticking alone reports nothing; the choice counts once this button is pressed.
          onClick: () => onClose(forGood),
        },
      ]}
    />
  )
})

export const NoticeText = ({ children }: { children: ReactNode }) => (
  <FontText style={sheet.useDynamicStyle().text}>{children}</FontText>
)

/**
 * The checkbox row is at least 44 points high for easy tapping, and its negative margin takes back
 * part of the space this adds above the button.
 */
const sheet = QStyleSheet.create({
  window: { width: 280, borderRadius: 20 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    minHeight: 44,
    marginBottom: -14,
  },
  box: { width: 18, height: 18 },
  label: { fontSize: 13, lineHeight: 18, color: dialogTextColour },
  text: { fontSize: 15, lineHeight: 23, textAlign: 'center', color: dialogTextColour },
})
