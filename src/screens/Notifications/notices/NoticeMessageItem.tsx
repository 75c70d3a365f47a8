/*
 * Draws the card of one notice: tag and title, text, then channel, time and result. Labels and
 * colours are looked up in the tables of `kinds` by the notice's numbers. Outside edit mode a tap
 * opens the notice and an unread one has a dot. In edit mode the card is disabled and a checkbox
 * reports the id instead. Selection and edit mode belong to the parent.
 */
import { Pressable, View } from 'react-native'
import { Card } from '@/components/rows/Card'
import { CircleCheckBox } from '@/components/rows/CircleCheckBox'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { Notice } from '@/stores/MessageStore'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { tavemiTheme } from '@/theme/palettes'
import { ChannelMark } from './ChannelMark'
import { CHANNELS, RESULTS, tagOf, textOf, WECHAT } from './kinds'

interface Props {
  notice: Notice
  edit: boolean
  selected: boolean
  onSelect: (id: number) => void
  onItemPress: (notice: Notice) => void
}

export function NoticeMessageItem({ notice, edit, selected, onSelect, onItemPress }: Props) {
  const styles = sheet.useDynamicStyle()
  // `consumer` is the addressee, shown only after channels marked `isAddressed`; the default keeps
  // "undefined" out of that text.
  const { id, title, type, consumer = '', read, ctime } = notice
  // Read below without a check, so `type` must be a key of `CHANNELS`. `byDay` ensures this by
  // dropping notices of other types before they are rendered.
  const channel = CHANNELS[type]
  // A missing result becomes -1, which has no entry, so the label is left out. The test has to be
  // `??`, because 0 is a valid result with a text of its own.
  const result = RESULTS[notice.result ?? -1]
  return (
    <Card>
      <Pressable
        accessibilityRole="button"
        {...testID(`NOTICE_${id}`)}
        disabled={edit}
        style={styles.card}
        onPress={() => onItemPress(notice)}
      >
        <View style={styles.line}>
          <FontText style={styles.title}>
            <NoticeTypeTag msgType={notice.msgType} />
            {title}
          </FontText>
          {/* Keeps space for the checkbox, which lies over the card. */}
          {edit && <View style={styles.box} />}
          {!edit && !read && <View testID="UNREAD_MESSAGE" style={styles.dot} />}
        </View>
        <FontText style={[styles.text, type === WECHAT && styles.lines]}>{textOf(notice)}</FontText>
        <View style={styles.line}>
          <ChannelMark type={type} />
          <FontText style={styles.channel}>
            {translate(channel.text)}
            {channel.isAddressed && ` ${consumer}`}
          </FontText>
          <FontText style={styles.small}>{ctime.format('HH:mm')}</FontText>
          {result && (
            <FontText style={[styles.small, result.isFailure && styles.failed]}>
              {translate(result.text)}
            </FontText>
          )}
        </View>
      </Pressable>
      {edit && (
        <CircleCheckBox
          {...testID(`SELECT_${id}`)}
          accessibilityLabel={title}
          checked={selected}
          style={styles.check}
          onPress={() => onSelect(id)}
        />
      )}
    </Card>
  )
}

/**
 * Resolving the colour takes a hook, which is why this is a component and not a plain function.
 * For `msgType` 2 it puts the translated `FAULTS` in brackets; a number without a tag gets the
 * notification text.
 */
const NoticeTypeTag = ({ msgType }: { msgType: number }) => {
  const { text, color } = tagOf(msgType)
  return <FontText style={{ color: color.useDynamicValue() }}>{`【${translate(text)}】`}</FontText>
}

/**
 * `check` lies outside the pressable, so it still reacts while the card is disabled. Its offsets
 * of 18 match the card's padding and its width matches `box`, so it covers exactly the space that
 * the title line leaves free. Change these values together.
 */
const sheet = QStyleSheet.create({
  card: { padding: 18, gap: 8 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  title: { flex: 1, minWidth: 0, fontSize: 16, lineHeight: 24, color: DynamicColors.titleTextColor },
  dot: {
    alignSelf: 'flex-start',
    marginTop: 7,
    marginRight: 2,
    width: 8,
    height: 8,
    borderRadius: 4,
    backgroundColor: tavemiTheme.ERROR_COLOR,
  },
  text: { fontSize: 14, lineHeight: 21, color: DynamicColors.subTitleTextColor },
  lines: { fontSize: 13, color: new QDynamicValue('#696969', DynamicColors.subTitleTextColor.dark) },
  channel: { flex: 1, minWidth: 0, fontSize: 13, lineHeight: 18, color: DynamicColors.subTitleTextColor },
  small: { fontSize: 13, lineHeight: 18, color: DynamicColors.subTitleTextColor },
  failed: { color: tavemiTheme.ERROR_COLOR },
  box: { width: 24, height: 24 },
  check: { position: 'absolute', top: 18, right: 18, width: 24 },
})
