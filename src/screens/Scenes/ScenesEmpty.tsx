/*
 * Fills the page with a picture and a short text when there is nothing to list, and offers adding
 * a scene if the caller passes a callback for it.
 */
import { ScrollView } from 'react-native'
import { FormSubmitButton } from '@/components/forms/FormSubmitButton'
import { Picture } from '@/components/pictures/Picture'
import { translate } from '@/config/i18n/translate'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

/** Shown when there are no scenes; with `onAdd`, also a button to add one. */
export function ScenesEmpty({ onAdd }: { onAdd?: () => void }) {
  const styles = sheet.useDynamicStyle()
  // The text depends on `onAdd` too: it mentions the top right button only if adding is possible,
  // so callers should pass the callback just to those who have that button.
  return (
    <ScrollView contentContainerStyle={styles.place}>
      <Picture source={require('@/assets/images/scenes/empty_home.png')} style={styles.picture} />
      <FontText style={styles.text}>
        {translate(onAdd ? 'CLICK_THE_TOP_RIGHT_BUTTON_TO_ADD' : 'NO_SCENES')}
      </FontText>
      {onAdd && <FormSubmitButton title={`+ ${translate('ADD_SCENE')}`} onPress={onAdd} />}
    </ScrollView>
  )
}

const sheet = QStyleSheet.create({
  place: { padding: 40, paddingTop: 80, gap: 24 },
  picture: { width: 250, height: 135, alignSelf: 'center' },
  text: { fontSize: 15, lineHeight: 22, textAlign: 'center', color: DynamicColors.subTitleTextColor },
})
