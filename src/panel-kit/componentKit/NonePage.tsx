/*
 * Centres a picture, an optional text and any further children on the page. The picture is the
 * caller's `source` or else one of two bundled images, chosen by the `picture` value.
 */
import { memo, type ReactNode } from 'react'
import { type ImageSourcePropType, type StyleProp, Text, type TextStyle, View } from 'react-native'
import { TemplateImage } from '@/components/pictures/TemplateImage'
import { QDynamicValue, QStyleSheet } from '@/theme/kit'
import { kitColours } from './look'

interface NonePageProps {
  source?: ImageSourcePropType
  text?: ReactNode
  textStyle?: StyleProp<TextStyle>
  /**
   * Elements written in JSX are new objects at each render of the parent, so with children `memo`
   * doesn't save a render.
   */
  children?: ReactNode
}

const picture = new QDynamicValue(
  require('@/assets/images/panelKit/nothing.png'),
  require('@/assets/images/panelKit/nothing-dark.png'),
)

/** A placeholder for pages without content. */
export const NonePage = memo(function NonePage({ source, text, textStyle, children }: NonePageProps) {
  const styles = sheet.useDynamicStyle()
  // Read even if `source` is given, because hooks must be called in the same order at each render.
  const defaultSource = picture.useDynamicValue()
  return (
    <View style={styles.page}>
      <TemplateImage source={source ?? defaultSource} resizeMode="contain" style={styles.picture} />
      {!!text && <Text style={[styles.text, textStyle]}>{text}</Text>}
      {children}
    </View>
  )
})

const sheet = QStyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingBottom: 100 },
  picture: { width: 250, height: 135 },
  text: { fontSize: 14, marginTop: 30, marginBottom: 10, color: kitColours.text },
})
