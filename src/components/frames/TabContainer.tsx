/*
 * Shows a row of buttons and below it the content of one page. The children serve as descriptions:
 * the container reads their props for the buttons and draws only the child whose id equals `page`.
 * Pressing a button merely reports its id, and nothing changes until the caller passes a new
 * `page`.
 */
import { Children, isValidElement, type ReactElement, type ReactNode } from 'react'
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native'
import { TextButton } from '@/components/buttons/TextButton'
import { BlurBox } from './BlurBox'

interface TabProps {
  title: string
  /**
   * Has to differ from those of the other tabs: it is the button's key, and the first match
   * supplies the content.
   */
  pageId: string
  accessibilityLabel?: string
  testID?: string
  children?: ReactNode
}

/** A page of a `TabContainer`. */
export const Tab = ({ children }: TabProps) => <>{children}</>

interface TabContainerProps {
  /** The `pageId` of the tab that is shown; the caller changes it. */
  page: string
  onChange?: (pageId: string) => void
  children?: ReactNode
  /**
   * Colours the title and the lower border of the shown tab only.
   */
  tintColor?: string
  textStyle?: StyleProp<TextStyle>
  buttonStyles?: StyleProp<ViewStyle>
  /** Style of the row of buttons. */
  buttonBoxStyles?: StyleProp<ViewStyle>
  /** Style of the whole container. */
  tabsStyles?: StyleProp<ViewStyle>
}

export function TabContainer(props: TabContainerProps) {
  const { page, onChange, children, tintColor, textStyle, buttonStyles, buttonBoxStyles, tabsStyles } = props
  // `toArray` flattens nested arrays and drops null and booleans, and the filter drops plain
  // texts, so tabs may be given conditionally. The props are read from the child itself: a
  // component wrapped around a `Tab` needs `title` and `pageId` of its own.
  const tabs = Children.toArray(children).filter((child): child is ReactElement<TabProps> =>
    isValidElement(child),
  )

  return (
    <BlurBox style={[styles.container, tabsStyles]}>
      <View style={[styles.buttons, buttonBoxStyles]} accessibilityRole="tablist">
        {tabs.map(({ props: { title, pageId, accessibilityLabel, testID } }) => {
          // If `page` matches no tab, no button is marked and the content stays empty. Tabs that
          // are not shown are not mounted, so their state is lost on a change.
          const isShown = pageId === page
          return (
            <TextButton
              key={pageId}
              accessibilityRole="tab"
              accessibilityLabel={accessibilityLabel ?? title}
              aria-selected={isShown}
              testID={testID}
              style={[styles.button, buttonStyles, isShown && { borderBottomColor: tintColor }]}
              textStyle={[styles.title, textStyle, isShown && { color: tintColor }]}
              onPress={() => onChange?.(pageId)}
            >
              {title}
            </TextButton>
          )
        })}
      </View>
      <View style={styles.content}>{tabs.find((tab) => tab.props.pageId === page)}</View>
    </BlurBox>
  )
}

/**
 * Each button has a transparent border all round, so colouring the lower one does not shift the
 * titles.
 */
const styles = StyleSheet.create({
  container: { flex: 1, overflow: 'hidden', borderTopLeftRadius: 6, borderTopRightRadius: 6 },
  buttons: {
    flexDirection: 'row',
    borderTopLeftRadius: 6,
    borderTopRightRadius: 6,
    backgroundColor: 'rgba(255,255,255,0.2)',
  },
  button: { flex: 1, paddingVertical: 16, borderWidth: 1, borderColor: 'transparent' },
  title: { textAlign: 'center', color: '#fff', fontSize: 18 },
  content: { flex: 1, backgroundColor: 'rgba(255,255,255,0.1)' },
})
