/*
 * Renders a column of help items on the page background, in the order of the data. An item passes
 * through one chain of choices, title, text, image, then video, and the first one that is set
 * decides what its row shows. Texts go through translateIfKey, pictures to WholePicture and videos
 * to HelpVideoPlayer.
 */
import { observer } from 'mobx-react'
import { View } from 'react-native'
import { translateIfKey } from '@/config/i18n/translate'
import type { HelpItem } from '@/config/templateConfig'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { HelpVideoPlayer } from './HelpVideoPlayer'
import { WholePicture } from './WholePicture'

/**
 * The fields are tested for truth, so an empty string counts as absent. An item with both a title
 * and a text shows its title alone; to show both, the data needs two items.
 */
function Content({ title, text, image, video }: HelpItem) {
  const styles = sheet.useDynamicStyle()
  if (title) {
    return (
      <FontText accessibilityRole="header" fontFamily="SHM" style={styles.title}>
        {translateIfKey(title)}
      </FontText>
    )
  }
  if (text) return <FontText style={styles.text}>{translateIfKey(text)}</FontText>
  if (image) return <WholePicture address={image} style={styles.picture} />
  // An item without content still takes part in the layout: its empty View has no height, but the
  // list's gap of 20 applies on both sides, leaving 40 between its neighbours.
  return video ? <HelpVideoPlayer source={{ uri: video }} style={styles.video} /> : <View />
}

/** Explains something in texts, pictures and videos. The page around it scrolls. */
export const HelpContentList = observer(function HelpContentList({ data }: { data: HelpItem[] }) {
  const styles = sheet.useDynamicStyle()
  return (
    <View style={styles.list}>
      {data.map((item, index) => (
        <Content key={item.id ?? `row ${index}`} {...item} />
      ))}
    </View>
  )
})

const sheet = QStyleSheet.create({
  list: {
    flexGrow: 1,
    padding: spacing.side,
    gap: 20,
    backgroundColor: DynamicColors.screenBackgroundGaryColor,
  },
  title: { fontSize: 20, lineHeight: 28, color: DynamicColors.titleTextColor },
  text: { fontSize: 16, lineHeight: 18, color: DynamicColors.normalTextColor },
  picture: { alignSelf: 'center', borderRadius: 10, boxShadow: '0px 2px 4px rgba(0, 0, 0, 0.1)' },
  video: { height: 180, borderRadius: 10 },
})
