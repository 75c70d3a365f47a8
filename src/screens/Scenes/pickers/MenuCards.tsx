/*
 * Lays out the menus from which a new condition or result is picked. The page draws an icon and a
 * heading above its children, and those can be cards that turn a list of entries into tappable
 * rows. Nothing is stored here: a tap just runs the handler of its entry.
 */
import type { ReactNode } from 'react'
import { View } from 'react-native'
import { Card, CardPage, Row } from '@/components/rows/Card'
import { type TextKey, translate } from '@/config/i18n/translate'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { HeadingIcon, type HeadingIconName } from '../HeadingIcon'

interface PageProps {
  icon: HeadingIconName
  /** Text key of the heading. */
  title: TextKey
  children: ReactNode
}

/** Menu for the kind of a new condition or result. */
export function MenuPage({ icon, title, children }: PageProps) {
  const styles = sheet.useDynamicStyle()
  return (
    <CardPage>
      <View style={styles.heading}>
        <HeadingIcon name={icon} size={24} />
        <FontText style={styles.title}>{translate(title)}</FontText>
      </View>
      {children}
    </CardPage>
  )
}

export interface MenuEntry {
  /**
   * Serves as the React key and as the test id of the row, so it must be unique within a card.
   */
  id: string
  /** Already translated, like `tips`. */
  title: string
  tips?: string
  icon: ReactNode
  /**
   * The card ignores what this returns, so an async handler is accepted but not waited for.
   */
  onPress: () => unknown
}

/**
 * An empty list does not hide the card: it shows one pale row without a handler, so the user sees
 * that there is nothing to choose. The card's title is a text key, while the entries bring
 * finished text.
 */
export function MenuCard({ title, entries }: { title: TextKey; entries: MenuEntry[] }) {
  return (
    <Card title={translate(title)}>
      {entries.length ? (
        entries.map((entry) => (
          <Row
            key={entry.id}
            testID={entry.id}
            icon={entry.icon}
            label={entry.title}
            note={entry.tips}
            onPress={() => void entry.onPress()}
          />
        ))
      ) : (
        <Row label={translate('NO_EQUIPMENT')} isPale />
      )}
    </Card>
  )
}

const sheet = QStyleSheet.create({
  heading: { alignItems: 'center', gap: 6, paddingVertical: 8 },
  title: { fontSize: 18, lineHeight: 26, textAlign: 'center', color: DynamicColors.titleTextColor },
})
