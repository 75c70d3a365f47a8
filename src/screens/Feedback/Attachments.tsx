/*
 * Shows the uploaded pictures and videos of a form as small tiles, each with a remove button,
 * followed by a tile that adds one. The list belongs to the parent. This component never changes
 * it directly but passes up functions that turn the current list into the next, because a file can
 * arrive long after the tap that asked for it.
 */
import { Image, Pressable, View } from 'react-native'
import { PlayMark } from '@/components/pictures/PlayMark'
import { Drawing } from '@/components/pictures/SvgIcon'
import { VideoClip } from '@/components/pictures/VideoClip'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { Toast } from '@/services/toast'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'

/**
 * Checked at the tap on the add tile and again when a file arrives.
 */
const MAX_FILES = 5

/**
 * The type "video" gets a player with a play mark; any other is shown as a picture. The address is
 * also the key of the tile, so it should be unique in the list.
 */
export interface Attachment {
  type: string
  /** Address of the uploaded file. */
  url: string
}

interface Props {
  media: Attachment[]
  /**
   * Takes a function, as a React state setter does, so that a setter can be passed in directly.
   */
  onChange: (change: (media: Attachment[]) => Attachment[]) => void
}

/** Pictures and videos that are already uploaded, and a button to add one. */
export function Attachments({ media, onChange }: Props) {
  const { appState } = useStore()
  const styles = sheet.useDynamicStyle()
  const add = () => {
    // Refuses before the picker opens, so nobody chooses a file that would then be dropped.
    if (media.length >= MAX_FILES)
      return Toast.error(translate('最多只能添加{{num}}个视频和图片', { num: MAX_FILES }))
    // Called by the picker with the result. Without an address nothing is added, and a missing
    // type counts as a picture.
    const take = ({ url, type = 'image' }: { url: string | null; type?: string }) => {
      // Works on the list as it is now, not as it was when the picker opened, so files added or
      // removed meanwhile are respected. With four files and two results still to come, the first
      // makes five and the second is cut off.
      if (url) onChange((now) => [...now, { type, url }].slice(0, MAX_FILES))
    }
    appState.showAllPicker(take, { allowsEditing: false })
  }
  // Removing compares the objects themselves, not positions, so the right tile goes even if the
  // list has changed since it was drawn. This needs the parent to keep the same objects. The hint
  // texts take the free space beside the add tile only while the list is empty.
  return (
    <View style={styles.strip}>
      {media.map((medium, index) => (
        <View key={medium.url} style={styles.tile}>
          {medium.type === 'video' ? (
            <>
              <VideoClip source={{ uri: medium.url }} style={styles.whole} />
              <View pointerEvents="none" style={styles.mark}>
                <PlayMark size={24} />
              </View>
            </>
          ) : (
            <Image
              {...testID('ATTACHED_PICTURE')}
              source={{ uri: medium.url }}
              resizeMode="contain"
              style={styles.whole}
            />
          )}
          <Pressable
            accessibilityRole="button"
            {...testID('REMOVE_MEDIUM')}
            accessibilityLabel={`${translate('DELETE')} ${index + 1}`}
            hitSlop={14}
            style={styles.remove}
            onPress={() => onChange((now) => now.filter((one) => one !== medium))}
          >
            <Drawing name="HelpBin" width={12} height={12} fill="#fff" />
          </Pressable>
        </View>
      ))}
      <Pressable
        accessibilityRole="button"
        {...testID('ADD_MEDIUM')}
        accessibilityLabel={translate('添加图片或视频')}
        style={[styles.tile, styles.add]}
        onPress={add}
      >
        <FontText style={styles.plus}>+</FontText>
      </Pressable>
      {!media.length && (
        <View style={styles.texts}>
          <FontText style={styles.name}>{translate('添加图片或视频')}</FontText>
          <FontText style={styles.note}>{translate('建议视频不超过1分钟')}</FontText>
        </View>
      )}
    </View>
  )
}

/**
 * The remove button sticks out 6 beyond the tile's corner, so the tile itself must not clip; only
 * its content does. The content's radius of 7 is the tile's 8 less the border of 1.
 */
const sheet = QStyleSheet.create({
  strip: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
  tile: {
    width: 60,
    height: 60,
    borderRadius: 8,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: new QDynamicValue('#c9c4c0', '#666'),
  },
  whole: { width: '100%', height: '100%', borderRadius: 7, overflow: 'hidden', backgroundColor: '#000' },
  mark: { position: 'absolute', inset: 0, alignItems: 'center', justifyContent: 'center' },
  remove: {
    position: 'absolute',
    top: -6,
    right: -6,
    width: 20,
    height: 20,
    borderRadius: 10,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: 'rgba(0,0,0,0.6)',
  },
  add: { alignItems: 'center', justifyContent: 'center' },
  plus: { fontSize: 28, lineHeight: 34, color: DynamicColors.tintColor },
  texts: { flex: 1, minWidth: 0 },
  name: { fontSize: 14, lineHeight: 20, fontWeight: '600', color: DynamicColors.titleTextColor },
  note: { fontSize: 12, lineHeight: 18, color: DynamicColors.subTitleTextColor },
})
