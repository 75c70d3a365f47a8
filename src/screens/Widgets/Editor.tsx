/*
 * Provides what the editors of all widget kinds share: the working list and the page around it.
 * `useEdited` reads the stored records and keeps the edits in React state; the caller derives
 * `toSave` from them and gives it to `Editor`, whose header button writes it and then leaves the
 * page. The limit dialog is driven through the same hook: the caller raises the flag with
 * `setFull`, and confirming the dialog lowers it.
 */
import { type ReactNode, useEffect, useState } from 'react'
import { ScrollView, View } from 'react-native'
import { useHeaderButton } from '@/components/buttons/useHeaderButton'
import { BigTitleView } from '@/components/frames/BigTitleView'
import { useLeave } from '@/components/hooks/useLeave'
import { useTask } from '@/components/hooks/useTask'
import { DialogModal } from '@/components/layers/DialogModal'
import { type TextKey, translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { WidgetKind } from '@/platform/widgets/types'
import { Toast } from '@/services/toast'
import { saveChoice } from '@/services/widgets/choices'
import { readWidgetRecords } from '@/services/widgets/records'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'

const TEXTS: Record<WidgetKind, { title: TextKey; limitTip: TextKey }> = {
  control: { title: 'ALREADY_ADD_RAPID_CONTROL', limitTip: 'RAPID_CONTROL_LIMIT_TIP' },
  state: { title: 'ALREADY_ADD_RAPID_STATE', limitTip: 'RAPID_STATE_LIMIT_TIP' },
  scene: { title: 'ALREADY_ADD_RAPID_SCENE', limitTip: 'RAPID_SCENE_LIMIT_TIP' },
}

/** The entries of a kind of widget while they are edited; `list` is undefined until they have loaded. */
export function useEdited<T extends object>(kind: WidgetKind) {
  const [list, setList] = useState<T[]>()
  const [isFull, setFull] = useState(false)
  useEffect(() => {
    // The cleanup clears this flag, so a read that ends after the page has gone, or after `kind`
    // has changed, can't put outdated records into the state.
    let isSeen = true
    // The default turns an undefined result into an empty list that can be edited. A failed read
    // is only logged and leaves `list` undefined, and with it `toSave` in the editors, so the page
    // has nothing to save.
    readWidgetRecords(kind).then((records = []) => isSeen && setList(records), console.warn)
    return () => {
      isSeen = false
    }
  }, [kind])
  // Changes made before the list has loaded are dropped, since `now &&` keeps undefined as it is.
  // After that, `next` gets the latest list, so several changes before the next render add up.
  const change = (next: (list: T[]) => T[]) => setList((now) => now && next(now))
  return { kind, list, change, isFull, setFull }
}

interface Props {
  /**
   * Leaves out `list` and `change`, whose types depend on the record, so the page accepts the
   * edited list of any kind.
   */
  edited: Pick<ReturnType<typeof useEdited>, 'kind' | 'isFull' | 'setFull'>
  count: number
  limit: number
  /** Undefined until the list has loaded. */
  toSave: object[] | undefined
  grid: ReactNode
  children: ReactNode
}

/** Page with the chosen cards above, and `children` below: what else can be chosen. */
export function Editor({ edited, count, limit, toSave, grid, children }: Props) {
  const { kind, isFull, setFull } = edited
  const { title, limitTip } = TEXTS[kind]
  const closeLimitTip = () => setFull(false)
  const styles = sheet.useDynamicStyle()
  const color = DynamicColors.titleTextColor.useDynamicValue()
  const leave = useLeave()
  const [save, isSaving] = useTask(async () => {
    try {
      await saveChoice(kind, toSave ?? [])
    } catch {
      // Returns before `leave()`, so after a failed save the page stays open and the edits are
      // still there.
      return Toast.error(translate('SAVE_FAIL'))
    }
    leave()
    return true
  })
  // The condition is false until the list has loaded, so `?? []` above can't replace records that
  // haven't been read. A loaded list that is empty does pass, which is how a widget is cleared.
  useHeaderButton('SAVE', translate('SAVE'), save, toSave !== undefined && !isSaving, color)
  return (
    <BigTitleView viewType="View" title={translate('EDIT_WIDGET')} style={styles.page}>
      <View style={styles.head}>
        <FontText {...testID('COUNT')} style={styles.title}>
          {`${translate(title)}（${count}/${limit}）`}
        </FontText>
        <FontText style={styles.hint}>{translate('LONG_PRESS_ICON_TO_SORT')}</FontText>
      </View>
      <View style={styles.chosen}>{grid}</View>
      <ScrollView contentContainerStyle={styles.content}>{children}</ScrollView>
      <DialogModal
        visible={isFull}
        title={translate(limitTip, { num: limit })}
        titleStyle={{ paddingVertical: 30 }}
        buttons={[{ text: translate('CONFIRM'), tone: 'main', onClick: closeLimitTip }]}
      />
    </BigTitleView>
  )
}

const sheet = QStyleSheet.create({
  page: { flex: 1, backgroundColor: DynamicColors.navBarColor },
  chosen: {
    marginHorizontal: spacing.side,
    borderRadius: spacing.corner,
    overflow: 'hidden',
    backgroundColor: DynamicColors.screenBackgroundGaryColor,
  },
  head: {
    minHeight: 44,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: spacing.side,
    paddingBottom: 8,
  },
  title: { flex: 1, minWidth: 0, fontSize: 15, lineHeight: 20, color: DynamicColors.titleTextColor },
  hint: { flexShrink: 1, fontSize: 12, lineHeight: 16, color: DynamicColors.subTitleTextColor },
  content: { padding: spacing.side, paddingTop: spacing.gap, paddingBottom: 40 },
})
