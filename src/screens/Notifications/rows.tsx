/*
 * Draws the rows of the message centre's two tabs: a post with the app's icon and its title, and a
 * log entry with title, date, text and unread dot. Both are plain views of the record they are
 * given and report a tap to the caller, which decides where it leads. They share one style sheet,
 * so a change to `card` or `title` affects both.
 */
import dayjs from 'dayjs'
import { Image, Pressable, View } from 'react-native'
import { Card } from '@/components/rows/Card'
import { testID } from '@/config/utils/testID'
import type { CommunityPostRecord } from '@/services/rest/explore'
import type { DeviceLogEntry } from '@/services/rest/messageCentre'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { tavemiTheme } from '@/theme/palettes'

interface PostProps {
  post: CommunityPostRecord
  onPress: () => void
}

/**
 * The icon is the same for every post; only the title comes from the record.
 */
export function PostRow({ post, onPress }: PostProps) {
  const styles = sheet.useDynamicStyle()
  return (
    <Card>
      <Pressable accessibilityRole="button" style={[styles.card, styles.post]} onPress={onPress}>
        <Image source={require('@/assets/images/app/icon.png')} style={styles.brand} />
        <FontText fontFamily="SHB" numberOfLines={2} style={styles.title}>
          {post.title}
        </FontText>
      </Pressable>
    </Card>
  )
}

interface EntryProps {
  entry: DeviceLogEntry
  onPress: () => void
}

/** An entry of the log: what an appliance has reported. */
export function LogRow({ entry, onPress }: EntryProps) {
  const styles = sheet.useDynamicStyle()
  // The text is the first of `msgContent`, `content` and `title` that isn't empty, or else two
  // dashes. The date needs its check because `dayjs(undefined)` means now, so an entry without a
  // time would show today's date. The `!!` keeps an empty string or 0 from being rendered as bare
  // text in a view, which React Native doesn't allow.
  const { title, msgContent, content, ctime } = entry
  return (
    <Card>
      <Pressable
        accessibilityRole="button"
        {...testID(`MESSAGE_${entry.id}`)}
        style={styles.card}
        onPress={onPress}
      >
        <View style={styles.head}>
          <FontText fontFamily="SHB" numberOfLines={2} style={styles.title}>
            {title}
          </FontText>
          {!!ctime && <FontText style={styles.day}>{dayjs(ctime).format('YYYY-MM-DD')}</FontText>}
        </View>
        <FontText numberOfLines={3} style={styles.text}>
          {msgContent || content || title || '--'}
        </FontText>
        {!entry.isRead && <UnreadDot />}
      </Pressable>
    </Card>
  )
}

/**
 * Calls the style hook itself, which is fine in a component that is mounted conditionally, but
 * would break the hook order if written inside the condition in `LogRow`.
 */
const UnreadDot = () => <View testID="UNREAD_MESSAGE" style={sheet.useDynamicStyle().dot} />

/**
 * The dot is positioned over the card and takes no space in the layout. It covers 14 to 22 from
 * the right edge, while the text ends at 18 + 16 = 34, so the two don't overlap. Keep the text's
 * right padding in step with the dot.
 */
const sheet = QStyleSheet.create({
  card: { padding: 18, gap: 6 },
  post: { flexDirection: 'row', alignItems: 'center', gap: 14 },
  brand: { width: 48, height: 48, borderRadius: 12 },
  head: { flexDirection: 'row', gap: 12 },
  title: { flex: 1, minWidth: 0, fontSize: 16, lineHeight: 24, color: DynamicColors.titleTextColor },
  day: { fontSize: 13, lineHeight: 24, color: DynamicColors.subTitleTextColor },
  text: { paddingRight: 16, fontSize: 14, lineHeight: 21, color: DynamicColors.subTitleTextColor },
  dot: {
    position: 'absolute',
    right: 14,
    bottom: 14,
    width: 8,
    height: 8,
    borderRadius: 4,
    backgroundColor: tavemiTheme.ERROR_COLOR,
  },
})
