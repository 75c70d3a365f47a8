/*
 * Shows check marks, step headers, two popover menus and a prompt. The menus and the prompt all
 * write to the same `text`, which is the label of the button that opens the prompt and also the
 * prompt's default value. A tap on the first row flips the boolean that its first two marks show
 * in opposite ways.
 */
import { useState } from 'react'
import { Text, View } from 'react-native'
import { QButton } from '@/components/buttons/QButton'
import { OneLineText } from '@/components/frames/OneLineText'
import { StepHeader } from '@/components/frames/StepHeader'
import { PopoverMenu } from '@/components/layers/PopoverMenu'
import { PopoverMenuCard } from '@/components/layers/PopoverMenuCard'
import { PromptDialog } from '@/components/layers/PromptDialog'
import { CheckMark } from '@/components/rows/CheckMark'
import { PressableCell } from '@/components/rows/PressableCell'
import { translate } from '@/config/i18n/translate'
import { DynamicColors } from '@/theme/kit'

export const title = 'Marks, steps, menu and prompt'

const picture = require('@/assets/images/icon_search.png')

export function Sample() {
  const color = DynamicColors.normalTextColor.useDynamicValue()
  const [checked, setChecked] = useState(true)
  const [isOpen, setOpen] = useState(false)
  const [text, setText] = useState('120')
  // Both menus get these items, so the same choice in either has the same effect. The parameter
  // `title` hides the module's export of that name inside the callback.
  const items = ['添加设备', '扫一扫'].map((title) => ({
    title,
    icon: picture,
    onPress: () => setText(title),
  }))
  // One element serves as the trigger of both menus. React mounts it separately in each place, so
  // they share no state.
  const plus = (
    <View style={{ width: 44, height: 44, alignItems: 'center', justifyContent: 'center' }}>
      <Text style={{ fontSize: 28, color }}>＋</Text>
    </View>
  )
  return (
    <View style={{ gap: 16 }}>
      <PressableCell
        onPress={() => setChecked(!checked)}
        style={{ minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 12 }}
      >
        <CheckMark checked={checked} />
        <CheckMark checked={!checked} />
        <CheckMark checked style={{ width: 30, height: 30 }} />
        <OneLineText style={{ flex: 1, color }}>
          A home with a name that is far too long for one line
        </OneLineText>
      </PressableCell>
      <StepHeader isDashed num={1} title={translate('ADD_DEVICE')} />
      <StepHeader isDashed isError isEnd num={4} title={translate('ADD_FINISH')} />
      <View style={{ flexDirection: 'row', justifyContent: 'flex-end', gap: 16 }}>
        <PopoverMenu data={items}>{plus}</PopoverMenu>
        <PopoverMenuCard items={items}>{plus}</PopoverMenuCard>
      </View>
      <QButton text={text} primary onPress={() => setOpen(true)} />
      <PromptDialog
        title={translate('NICK_NAME')}
        visible={isOpen}
        defaultValue={text}
        onCancel={() => setOpen(false)}
        onConfirm={(entered) => {
          // Only confirming changes the text; cancelling just closes. The prompt follows `isOpen`,
          // so it has to be closed here as well.
          setText(entered)
          setOpen(false)
        }}
      />
    </View>
  )
}
