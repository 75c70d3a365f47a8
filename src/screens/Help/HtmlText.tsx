/*
 * Draws the blocks that `readHtml` makes of an HTML text as native views, one below the other.
 * `HtmlText` places the indent and the list marker of each block and leaves its content to a
 * component for its kind. Paragraphs combine the line height and margins of their tag with the
 * looks of their single runs, whose colours are adapted in dark mode.
 */
import { useMemo, useState } from 'react'
import { Pressable, useWindowDimensions, View } from 'react-native'
import { VideoClip } from '@/components/pictures/VideoClip'
import { WholePicture } from '@/components/pictures/WholePicture'
import { translate } from '@/config/i18n/translate'
import { appLife } from '@/platform/appLife'
import { WebPage } from '@/platform/webPage'
import { useDarkMode } from '@/theme/darkMode'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { splitColour } from '@/theme/splitColour'
import { type Look, lookOfTag } from './htmlLooks'
import { type Block, type Media, readHtml } from './readHtml'

/** Draws an HTML text with React Native's components, in the app's font and colours. */
export function HtmlText({ html }: { html: string }) {
  const styles = sheet.useDynamicStyle()
  // Parsed again only when the text changes. Indents are drawn in steps of 20: the padding covers
  // the levels after the first, and the first is taken by the marker's column or, without a
  // marker, by `further`. An entry with indent 2 thus has 20 of padding and 20 of marker, and its
  // text begins at 40.
  const blocks = useMemo(() => readHtml(html), [html])
  return (
    <View style={styles.text}>
      {blocks.map((block, index) => (
        <View
          key={index}
          style={[
            styles.block,
            { paddingLeft: Math.max(0, block.indent - 1) * 20 },
            !!index && block.marker !== undefined && !blocks[index - 1].indent && styles.list,
          ]}
        >
          {block.marker !== undefined && (
            <View style={styles.marker}>
              {block.marker ? (
                <FontText style={styles.letters}>{block.marker}</FontText>
              ) : (
                <View style={styles.bullet} />
              )}
            </View>
          )}
          <View style={[styles.content, block.indent > 0 && block.marker === undefined && styles.further]}>
            <Content {...block} />
          </View>
        </View>
      ))}
    </View>
  )
}

/**
 * The checks on `kind` narrow the union step by step. What remains at the end is an embedded page,
 * so a new kind needs a branch before it.
 */
function Content(block: Block) {
  if (block.kind === 'text') return <Paragraph {...block} />
  if (block.kind === 'picture') return <WholePicture address={block.address} label={block.label} />
  return block.kind === 'video' ? <Video address={block.address} /> : <Page {...block} />
}

/** In dark mode, drops backgrounds and dark text colours: they were chosen for a white page. */
function readable({ backgroundColor, color, ...look }: Look, isDark: boolean): Look {
  if (!isDark) return { ...look, ...(color && { color }), ...(backgroundColor && { backgroundColor }) }
  // A run without a colour counts as black, falls below the limit and so gets no colour of its
  // own.
  const { rgb } = splitColour(color ?? '#000')
  // A weighted mean from 0 to 255, in which green counts most and blue least. Pure red gives 255 *
  // 3 / 10 = 76.5 and is dropped; yellow, #ffff00, gives 229.5 and is kept.
  const brightness = ((rgb >> 16) * 3 + ((rgb >> 8) & 255) * 6 + (rgb & 255)) / 10
  return brightness > 150 ? { ...look, color } : look
}

function Paragraph({ tag, align, runs }: Extract<Block, { kind: 'text' }>) {
  const styles = sheet.useDynamicStyle()
  const isDark = useDarkMode()
  // The tag's line height is only a minimum for the paragraph; the rest, its margins, goes to the
  // outer text.
  const { lineHeight = 20, ...room } = lookOfTag(tag) ?? {}
  // A run's own line height goes first, then 1.4 times its font size. An h1 with size 24 gives
  // 33.6, rounded up to 34, which exceeds the 30 of its tag. A run with neither counts as 0 and
  // changes nothing.
  const tallest = Math.max(...runs.map(({ look }) => look.lineHeight ?? (look.fontSize ?? 0) * 1.4))
  // All runs share this height, so lines stay evenly spaced. As the minimum height it also keeps a
  // line's room for a paragraph whose text is empty, such as one made of a single break.
  const height = Math.max(lineHeight, Math.ceil(tallest))
  return (
    <FontText style={[styles.letters, room, { lineHeight: height, minHeight: height, textAlign: align }]}>
      {runs.map(({ text, look, link }, index) => (
        <FontText
          key={index}
          {...(link && { accessibilityRole: 'link', onPress: () => void appLife.openLink(link) })}
          style={[{ lineHeight: height }, readable(look, isDark), !!link && styles.link]}
        >
          {text}
        </FontText>
      ))}
    </FontText>
  )
}

function Video({ address }: { address: string }) {
  const styles = sheet.useDynamicStyle()
  // Follows the window when it is turned or resized. At a window width of 400 the clip measures
  // 300 by 225.
  const width = useWindowDimensions().width - 100
  // Used as the clip's key, so each retry mounts a new player instead of reusing the one that
  // failed.
  const [attempt, setAttempt] = useState(1)
  const [hasFailed, setFailed] = useState(false)
  const again = () => {
    setFailed(false)
    setAttempt(attempt + 1)
  }
  return (
    <View style={[styles.media, { width, height: width * 0.75 }]}>
      {hasFailed ? (
        <Pressable accessibilityRole="button" style={styles.again} onPress={again}>
          <FontText style={styles.letters}>{translate('LOAD_FAILED_PLS_RETRY')}</FontText>
        </Pressable>
      ) : (
        <VideoClip
          key={attempt}
          source={{ uri: address }}
          useNativeControls
          resizeMode="contain"
          style={styles.whole}
          onError={() => setFailed(true)}
        />
      )}
    </View>
  )
}

/**
 * The default applies when the element gave no usable width and height. With 640 by 480 the ratio
 * is about 1.33.
 */
function Page({ address, ratio = 16 / 9 }: Media) {
  const styles = sheet.useDynamicStyle()
  return (
    <View style={[styles.media, { width: '100%', aspectRatio: ratio }]}>
      <WebPage address={address} />
    </View>
  )
}

const sheet = QStyleSheet.create({
  text: { paddingBottom: 18 },
  block: { flexDirection: 'row' },
  list: { marginTop: 8 },
  marker: { width: 20 },
  bullet: {
    width: 6,
    height: 6,
    marginTop: 7,
    marginLeft: 4,
    borderRadius: 3,
    borderWidth: 1,
    borderColor: DynamicColors.titleTextColor,
  },
  content: { flex: 1, minWidth: 0 },
  further: { paddingLeft: 20 },
  letters: { fontSize: 14, lineHeight: 20, letterSpacing: 1, color: DynamicColors.normalTextColor },
  link: { color: DynamicColors.tintColor, textDecorationLine: 'underline' },
  media: { alignSelf: 'center', maxWidth: '100%', marginVertical: 8, borderRadius: 10, overflow: 'hidden' },
  whole: { width: '100%', height: '100%' },
  again: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 16 },
})
