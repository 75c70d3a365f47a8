/*
 * Provides a sheet that slides up over the panel, and the two buttons that go with it: a prominent
 * one for the main action and one for deletion that wants a second press. The sheet keeps no open
 * state: its owner renders it to open it and stops rendering it on onClose. The close button, a
 * tap beside the sheet and the system's request to close, such as Android's back button, all end
 * in that same callback.
 */
import type { ReactNode } from 'react'
import { React, SafeArea, Screen } from '../../names.ts'
import { Button, colours, Sign } from '../parts.tsx'
import type { Translate } from '../texts.ts'

const { Modal, Pressable, ScrollView, StyleSheet, Text, View } = Screen

interface SheetProps {
  title: string
  t: Translate
  onClose: () => void
  children: ReactNode
}

/** Comes up from below, where the thumb is. */
export function Sheet({ title, t, onClose, children }: SheetProps) {
  const { bottom } = SafeArea.useSafeAreaInsets()
  // The covering Pressable comes first, so the sheet lies above it and takes its own taps. With
  // "handled", a tap on a button in the content works while the keyboard is open, instead of just
  // closing the keyboard.
  return (
    <Modal transparent animationType="slide" onRequestClose={onClose}>
      <View style={styles.layer}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t('close')}
          onPress={onClose}
          style={styles.covered}
        />
        <View style={[styles.sheet, { paddingBottom: bottom + 16 }]}>
          <View style={styles.top}>
            <Text style={styles.title}>{title}</Text>
            <Button label={t('close')} onPress={onClose} style={styles.close}>
              <Sign path="M7 7l10 10M17 7L7 17" colour={colours.ink} />
            </Button>
          </View>
          <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
            {children}
          </ScrollView>
        </View>
      </View>
    </Modal>
  )
}

interface ActionProps {
  label: string
  onPress: () => void
  disabled?: boolean
}

/**
 * Apart from the label, the props go to Button unchanged, including disabled. The label is passed
 * twice, to Button and as the visible text.
 */
export const Action = ({ label, ...press }: ActionProps) => (
  <Button label={label} {...press} style={styles.action}>
    <Text style={styles.actionText}>{label}</Text>
  </Button>
)

/** What can't be taken back asks once more, in the same place. */
export function Remove({ onPress, t }: { onPress: () => void; t: Translate }) {
  // The first press changes the label, the second calls onPress. The answer isn't reset while the
  // button stays mounted, so after a failed deletion the next press tries again at once.
  const [isSure, setSure] = React.useState(false)
  const label = t(isSure ? 'reallyDelete' : 'delete')
  return (
    <Button label={label} onPress={() => (isSure ? onPress() : setSure(true))} style={styles.remove}>
      <Text style={styles.removeText}>{label}</Text>
    </Button>
  )
}

/**
 * The layer pushes the sheet to the bottom, and the limit of 85% leaves a strip of the covered
 * area free to tap even when the content is long.
 */
const styles = StyleSheet.create({
  layer: { flex: 1, justifyContent: 'flex-end' },
  covered: { ...StyleSheet.absoluteFill, backgroundColor: 'rgba(43, 27, 18, 0.45)' },
  sheet: {
    maxHeight: '85%',
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
    backgroundColor: colours.ground,
  },
  top: { flexDirection: 'row', alignItems: 'center', paddingLeft: 24, paddingRight: 8, height: 60 },
  title: { flex: 1, minWidth: 0, fontSize: 18, fontWeight: '600', color: colours.ink },
  close: { width: 52, height: 52, alignItems: 'center', justifyContent: 'center' },
  content: { paddingHorizontal: 20, gap: 12 },
  action: {
    height: 56,
    borderRadius: 28,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colours.tint,
  },
  actionText: { fontSize: 18, fontWeight: '600', color: colours.onTint },
  remove: { height: 48, alignItems: 'center', justifyContent: 'center' },
  removeText: { fontSize: 16, color: colours.alarm },
})
