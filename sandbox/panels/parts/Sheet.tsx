/*
 * Shows content in a modal that slides up from the bottom edge over a shaded backdrop. It keeps no
 * state of its own: it is open for as long as the parent renders it, and the callbacks ask the
 * parent to remove it or to show the former content.
 */
import type { ReactNode } from 'react'
import { SafeArea, Screen } from '../published.ts'
import { IconButton } from './Button.tsx'
import { usePanel } from './context.ts'
import { words } from './words.ts'

const { Modal, Pressable, ScrollView, StyleSheet, Text, View } = Screen

interface SheetProps {
  title?: string
  /**
   * Called by the backdrop and the close button, and by Android's back button where there is no
   * `onBack`.
   */
  onClose: () => void
  /** Leads to what the sheet showed before. */
  onBack?: () => void
  children: ReactNode
}

/** A bottom sheet. */
export function Sheet({ title, onClose, onBack, children }: SheetProps) {
  const { look, localeLanguage } = usePanel()
  const t = words(localeLanguage)
  const { bottom } = SafeArea.useSafeAreaInsets()
  // The backdrop comes before the sheet, so the sheet lies above it and touches on the sheet don't
  // close it.
  return (
    <Modal transparent animationType="slide" onRequestClose={onBack ?? onClose}>
      <View style={styles.layer}>
        <Pressable
          accessibilityRole="button"
          accessibilityLabel={t('close')}
          onPress={onClose}
          style={[StyleSheet.absoluteFill, { backgroundColor: look.shade }]}
        />
        <View style={[styles.sheet, { paddingBottom: bottom + 16, backgroundColor: look.ground }]}>
          <View style={styles.top}>
            {onBack && <IconButton icon="back" label={t('back')} onPress={onBack} />}
            <Text numberOfLines={1} style={[styles.title, { color: look.text }, !onBack && styles.first]}>
              {title}
            </Text>
            <IconButton icon="close" label={t('close')} onPress={onClose} />
          </View>
          <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
            {children}
          </ScrollView>
        </View>
      </View>
    </Modal>
  )
}

/**
 * The height limit leaves at least 15% of the backdrop free to tap; longer content scrolls.
 */
const styles = StyleSheet.create({
  layer: { flex: 1, justifyContent: 'flex-end' },
  sheet: { maxHeight: '85%', borderTopLeftRadius: 24, borderTopRightRadius: 24 },
  top: { flexDirection: 'row', alignItems: 'center', height: 60, paddingHorizontal: 8 },
  title: { flex: 1, minWidth: 0, fontSize: 18, fontWeight: '600' },
  first: { paddingLeft: 16 },
  content: { paddingHorizontal: 20, gap: 12 },
})
