/*
 * Shows the icon and name of the scene in the store, either for editing or just for reading. When
 * editable, the icon opens the page for choosing another and the name is a text field that writes
 * each change straight to the store. Otherwise both are plain display and a tap on either calls
 * `onPress`. Nothing is kept locally, so the row follows `scenes.detail`.
 */
import { observer } from 'mobx-react'
import { Pressable, View } from 'react-native'
import { PlainTextInput } from '@/components/forms/PlainTextInput'
import { SceneIcon } from '@/components/pictures/SceneIcon'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { navigation } from '@/services/navigation'
import { StatisticsUtil } from '@/services/statistics'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'

/**
 * `editable` switches both the name's element and what a tap on the icon does.
 */
interface Props {
  editable: boolean
  /** Tap on the row or, if it isn't editable, on the icon. */
  onPress: () => void
}

/** The icon and the name of the scene that is edited. */
export const SceneInfoItem = observer(function SceneInfoItem({ editable, onPress }: Props) {
  const { scenes } = useStore()
  const styles = sheet.useDynamicStyle()
  // Read during render inside `observer`, so a change made through `setName` or on another page
  // draws the row again.
  const { icon, name } = scenes.detail
  function chooseIcon() {
    // The event is not awaited, so the icon page opens without waiting for the statistics.
    void StatisticsUtil.postCalculateEvent({ id: 'SceneIconEditCount' })
    navigation.push('SceneSelectIcon')
  }
  // A Pressable is one single element for screen readers by default; `accessible={false}` keeps
  // the icon and the text field reachable on their own. The inner Pressable takes touches on the
  // icon, so the row's `onPress` doesn't fire for them and the icon has to call it itself when not
  // editable.
  return (
    <Pressable {...testID('SCENE_INFO_ITEM')} accessible={false} style={styles.row} onPress={onPress}>
      <Pressable
        {...testID(`SCENE_ICON_${icon}`)}
        accessibilityRole={editable ? 'button' : 'image'}
        accessibilityLabel={translate('ICON')}
        hitSlop={10}
        style={styles.icon}
        onPress={editable ? chooseIcon : onPress}
      >
        <SceneIcon name={icon} />
      </Pressable>
      {editable ? (
        <PlainTextInput
          {...testID('SCENE_NAME_INPUT')}
          accessibilityLabel={translate('PLEASE_ENTER_THE_SCENE_NAME')}
          placeholder={translate('PLEASE_ENTER_THE_SCENE_NAME')}
          maxLength={120}
          autoCapitalize="none"
          returnKeyType="done"
          value={name}
          onChangeText={scenes.setName}
          style={styles.input}
        />
      ) : (
        <View style={styles.text}>
          <FontText {...testID('SCENE_NAME_INPUT')} style={styles.name}>
            {name}
          </FontText>
        </View>
      )}
    </Pressable>
  )
})

/**
 * Shared by the text field and the plain text, so the name looks the same in both modes. `as
 * const` keeps 'right' a literal type, as a style's `textAlign` doesn't accept any string.
 */
const name = {
  fontSize: 17,
  lineHeight: 24,
  textAlign: 'right',
  color: DynamicColors.titleTextColor,
} as const

/**
 * `flex: 1` with `minWidth: 0` lets a long name shrink to the space beside the 40 wide icon
 * instead of widening the row.
 */
const sheet = QStyleSheet.create({
  row: {
    minHeight: 72,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 18,
    borderRadius: spacing.corner,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  icon: {
    width: 40,
    height: 40,
    borderWidth: 1,
    borderRadius: 10,
    borderColor: DynamicColors.borderBottomColor,
    alignItems: 'center',
    justifyContent: 'center',
  },
  input: { ...name, flex: 1, minWidth: 0, minHeight: 56 },
  text: { flex: 1, minWidth: 0, paddingVertical: 12 },
  name,
})
