/*
 * Shows a card that asks one question, in the colours and language of the panel's context. After
 * mounting, a chain of promises decides whether it opens; either button closes it and then runs
 * its own action. It takes no props, so it can be placed anywhere inside a panel that provides the
 * context.
 */
import { Button } from '../parts/Button.tsx'
import { usePanel } from '../parts/context.ts'
import { React, Screen, Storage } from '../published.ts'
import { textsIn } from './texts.ts'

const { StyleSheet, Text, View } = Screen

/**
 * Gives the shape of the functions that the app hands over at run time; as a type it adds no
 * import to the built code.
 */
type Permission = typeof import('../../../src/services/pump/overlayPrompt.ts')

/** Asks whether the pump's controls may be shown over other apps, until somebody has answered. */
export function OverlayPrompt() {
  const { localeLanguage, look, templateComponents } = usePanel()
  const t = textsIn(localeLanguage)
  const permission: Permission = templateComponents.pumpIslandPermission
  const [isOpen, setOpen] = React.useState(false)
  // Runs once for each mounting. What the check resolves to goes straight into `setOpen`, so the
  // card stays hidden until then.
  React.useEffect(() => {
    // Somebody who pumps here no longer needs the guide for new users.
    Storage.setItem('NEW_USER_GUIDE_COMPLETED', 'true')
      .then(permission.shouldShowPumpIslandOverlayPrompt)
      .then(setOpen)
  }, [])
  if (!isOpen) return null
  // Returns a whole button, unlike a plain handler; `text` serves both as its spoken label and as
  // its visible words, so the two can't differ.
  const answer = (text: 'later' | 'allow', colour: string, act: () => unknown) => (
    <Button
      label={t(text)}
      onPress={() => {
        // Closed first, so that the card doesn't wait for the action, whose result is ignored.
        setOpen(false)
        act()
      }}
      style={styles.button}
    >
      <Text style={[styles.text, { color: colour }]}>{t(text)}</Text>
    </Button>
  )
  return (
    <View style={[styles.card, { backgroundColor: look.surface }]}>
      <Text style={[styles.text, { color: look.text }]}>{t('atHand')}</Text>
      <View style={styles.answers}>
        {answer('later', look.text, permission.markPumpIslandOverlayPromptDismissed)}
        {answer('allow', look.accent, permission.openPumpIslandOverlaySettings)}
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  card: { marginHorizontal: 20, marginBottom: 10, paddingTop: 12, paddingHorizontal: 16, borderRadius: 24 },
  answers: { flexDirection: 'row', justifyContent: 'flex-end', gap: 8, marginRight: -8 },
  text: { fontSize: 15, lineHeight: 21 },
  button: { minHeight: 48, paddingHorizontal: 10, justifyContent: 'center' },
})
