import { useState } from 'react'
import { type TextKey, translate } from '@/config/i18n/translate'
import { Toast } from '@/services/toast'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { HalfButton } from '../HalfButton'

/** The sentence with which a guide begins. */
export const GuideTitle = ({ children }: { children?: string }) => (
  <FontText style={sheet.useDynamicStyle().title}>{children}</FontText>
)

/** A button that only works once people have ticked that the appliance is ready. */
export function ReadyButton({ title = 'TO_CONNECT', onPress }: { title?: TextKey; onPress: () => void }) {
  const [isDone, setDone] = useState(false)
  return (
    <HalfButton
      testId="TO_CONNECT"
      title={translate(title)}
      isRadio
      radioText={translate('FINISH_EVETHING')}
      isSelect={isDone}
      onSelectPress={() => setDone(!isDone)}
      onPress={isDone ? onPress : () => Toast.info(translate('CHECK_FINISH_EVETHING'))}
    />
  )
}

const sheet = QStyleSheet.create({
  title: { fontSize: 20, lineHeight: 28, fontWeight: '600', color: DynamicColors.titleTextColor },
})
