/*
 * Shows a card with a question and two answers, but only once `permission` has said that it should
 * be shown. The check runs once after mounting, and either answer closes the card for as long as
 * this component stays mounted.
 */
import { React, Screen, Storage } from '../names.ts'
import { colours } from './look.ts'
import { Press } from './Press.tsx'
import type { Translate } from './texts.ts'

const { StyleSheet, Text, View } = Screen

interface Props {
  t: Translate
  /**
   * Only the module's type is imported here; the functions themselves come from whoever renders
   * the card.
   */
  permission: typeof import('../../../src/services/pump/overlayPrompt.ts')
}

/** Asks whoever pumps whether the pump may stand over other apps, until they have answered. */
export function Invitation({ t, permission }: Props) {
  // Closed until the check has answered, so the card can't flash up for somebody who needn't be
  // asked.
  const [isOpen, setOpen] = React.useState(false)
  // The steps are chained: the guide is marked as completed first, and the permission is asked
  // about only when that has been stored.
  React.useEffect(() => {
    // Who has begun to pump here needs no guide any more.
    Storage.setItem('NEW_USER_GUIDE_COMPLETED', 'true')
      .then(permission.shouldShowPumpIslandOverlayPrompt)
      .then(setOpen)
  }, [])
  if (!isOpen) return null
  // Builds a press handler and runs nothing while rendering. The card closes before `act` is
  // called, so it goes away however long the action takes.
  const answer = (act: () => unknown) => () => {
    setOpen(false)
    act()
  }
  return (
    <View style={styles.card}>
      <Text style={styles.text}>{t('atHand')}</Text>
      <View style={styles.answers}>
        <Press
          label={t('later')}
          onPress={answer(permission.markPumpIslandOverlayPromptDismissed)}
          style={styles.button}
        >
          <Text style={styles.text}>{t('later')}</Text>
        </Press>
        <Press
          label={t('allow')}
          onPress={answer(permission.openPumpIslandOverlaySettings)}
          style={styles.button}
        >
          <Text style={[styles.text, styles.lit]}>{t('allow')}</Text>
        </Press>
      </View>
    </View>
  )
}

const styles = StyleSheet.create({
  card: {
    marginHorizontal: 20,
    marginBottom: 10,
    paddingTop: 12,
    paddingHorizontal: 16,
    borderRadius: 24,
    backgroundColor: colours.surface,
  },
  answers: { flexDirection: 'row', justifyContent: 'flex-end', gap: 8, marginRight: -8 },
  text: { fontSize: 15, lineHeight: 21, color: colours.text },
  button: { minHeight: 48, paddingHorizontal: 10, justifyContent: 'center' },
  lit: { color: colours.accent, fontWeight: '600' },
})
