/*
 * Wraps a row so that a swipe to the left uncovers a button behind it. SwipeRow takes exactly two
 * children, first the part behind and then the front that moves, so the button must stay before
 * the content. A press tells the panel and then closes the row; taking the row out of the list is
 * left to `onDelete`.
 */
import { type ComponentType, isValidElement, type ReactNode, useRef } from 'react'
import { Image, StyleSheet, TouchableOpacity, View } from 'react-native'
import { SwipeRow } from 'react-native-swipe-list-view'
import { translate } from '@/config/i18n/translate'
import { FontText } from '@/theme/FontText'
import { fixedColours } from './colours'

interface Props {
  /**
   * A single element becomes the front as it is. Text, several elements or nothing go into a View,
   * so that SwipeRow still gets its two children.
   */
  children?: ReactNode
  onDelete?: () => void
  deleteText?: string
}

// The library's types lack `children`.
const Row = SwipeRow as ComponentType<any>

/** A row that can be swiped to the left to show a delete button. All other properties go to SwipeRow. */
export function SwitchRight({ children, onDelete, deleteText = translate('DELETE'), ...props }: Props) {
  const row = useRef<{ closeRow(): void }>(null)
  return (
    // public/index.html has styles for this attribute.
    <View {...({ dataSet: { sideways: '' } } as object)}>
      <Row
        {...props}
        ref={row}
        disableRightSwipe
        directionalDistanceChangeThreshold={3}
        rightOpenValue={-110}
        stopRightSwipe={-180}
      >
        <TouchableOpacity
          accessibilityRole="button"
          accessibilityLabel={deleteText}
          style={styles.behind}
          onPress={() => {
            onDelete?.()
            row.current?.closeRow()
          }}
        >
          <View style={styles.button}>
            <Image source={require('@/assets/images/home/home_icon_delete.png')} style={styles.picture} />
            <FontText numberOfLines={1} style={styles.text}>
              {deleteText}
            </FontText>
          </View>
        </TouchableOpacity>
        {isValidElement(children) ? children : <View>{children}</View>}
      </Row>
    </View>
  )
}

/**
 * The button is 100 wide and the row opens by 110, which leaves a gap of 10. A wider button needs
 * a larger `rightOpenValue`, or the front covers part of it.
 */
const styles = StyleSheet.create({
  behind: { flex: 1, flexDirection: 'row', justifyContent: 'flex-end' },
  button: {
    width: 100,
    padding: 4,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 10,
    backgroundColor: fixedColours.danger,
  },
  picture: { width: 19, height: 18, tintColor: '#fff', resizeMode: 'contain' },
  text: { marginTop: 5, fontSize: 14, lineHeight: 18, color: '#fff' },
})
