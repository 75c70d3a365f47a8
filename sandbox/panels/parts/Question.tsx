/*
 * Turns a confirmation dialog into a promise that a handler can await. Asking stores the promise's
 * resolver in state, which makes the dialog visible; either of its buttons clears that state and
 * settles the promise. The delete button builds on this and runs its action only after a yes.
 */
import { React, Screen } from '../published.ts'
import { Button } from './Button.tsx'
import { usePanel } from './context.ts'
import { words } from './words.ts'

interface Question {
  title: string
  text: string
}

/** A question before something that can't be undone: the function that asks it, and the dialog to render. */
export function useQuestion({ title, text }: Question) {
  const { look, localeLanguage, templateComponents } = usePanel()
  const t = words(localeLanguage)
  const [answer, setAnswer] = React.useState<(isSure: boolean) => void>()
  const say = (isSure: boolean) => () => {
    setAnswer(undefined)
    answer?.(isSure)
  }
  // React calls a function that is given to a state setter, so `resolve` is wrapped: passed bare,
  // it would run as an updater instead of being stored.
  const ask = () => new Promise<boolean>((resolve) => setAnswer(() => resolve))
  const question = (
    <templateComponents.Alert
      visible={Boolean(answer)}
      title={title}
      content={text}
      buttons={[
        { text: t('cancel'), onClick: say(false) },
        { text: t('delete'), color: look.alarm, onClick: say(true) },
      ]}
    />
  )
  return [ask, question] as const
}

/** A delete button that asks first. */
export function Remove({ onPress, ...about }: Question & { onPress: () => unknown }) {
  const { look, localeLanguage } = usePanel()
  const [ask, question] = useQuestion(about)
  const label = words(localeLanguage)('delete')
  // The handler's promise is pending while the question is open, so `Button` stays disabled until
  // it is answered.
  return (
    <>
      <Button
        label={label}
        onPress={async () => (await ask()) && onPress()}
        style={{ height: 48, alignItems: 'center', justifyContent: 'center' }}
      >
        <Screen.Text style={{ fontSize: 16, color: look.alarm }}>{label}</Screen.Text>
      </Button>
      {question}
    </>
  )
}
