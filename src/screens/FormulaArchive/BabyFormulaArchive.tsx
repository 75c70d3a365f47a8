/*
 * Shows one baby's formula page, and lets people edit, delete and share what it holds. The outer
 * component picks the baby and decides between loading, an empty page and the archive itself. The
 * inner one gets the list and the figures from one hook, and passes the same data to the visible
 * page and to the hidden copy that becomes the picture. Each change goes to the server through one
 * shared sending task, which on success closes its dialog and loads the archive again, so nothing
 * is patched locally.
 */
import { useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { BabyChooser } from '@/components/babies/BabyChooser'
import { NoBabyEmptyView } from '@/components/babies/NoBabyEmptyView'
import { useBabies } from '@/components/babies/useBabies'
import { ButtonLabel } from '@/components/buttons/ButtonLabel'
import { QButton } from '@/components/buttons/QButton'
import { PageBackgroundLayer } from '@/components/frames/PageBackgroundLayer'
import { useLastDefined } from '@/components/hooks/useLastDefined'
import { useTask } from '@/components/hooks/useTask'
import { LoadState } from '@/components/loading/LoadState'
import { PullToRefresh } from '@/components/loading/PullToRefresh'
import { type TextKey, translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import type { RequestResult } from '@/services/request/types'
import type { BabyRecord } from '@/services/rest/feeding'
import {
  deleteFormulaArchiveStage,
  type FormulaArchiveRecord,
  updateFormulaArchiveCanCount,
  updateFormulaArchiveStage,
} from '@/services/rest/formula'
import { showServerMessage, Toast, whileLoading } from '@/services/toast'
import { useStore } from '@/stores/context'
import { TINT_COLOR } from '@/theme/palettes'
import { spacing } from '@/theme/spacing'
import { EditCanCountDialog } from './EditCanCountDialog'
import { EditStageTimeDialog } from './EditStageTimeDialog'
import { FormulaArchiveExportView } from './FormulaArchiveExportView'
import { FormulaCostSummary } from './FormulaCostSummary'
import { FormulaStageTimeline } from './FormulaStageTimeline'
import { useArchive } from './useArchive'
import { useShare } from './useShare'

/**
 * The fallback also covers an empty name, which `??` would let through to the titles.
 */
const nameOf = (baby: BabyRecord) => baby.name || translate('宝宝')

/** The formulas that a baby has had, with the amount and the cost. */
export default function BabyFormulaArchive({ navigation }: ScreenProps) {
  // What remains in `loaded` is the load state of the babies. It decides whether the content below
  // is drawn, while the chooser stands outside of it and is rendered in any case.
  const { babies, baby, choose, isStill, ...loaded } = useBabies()
  return (
    <View style={{ flex: 1, overflow: 'hidden' }}>
      <PageBackgroundLayer />
      <LoadState of={loaded} color={TINT_COLOR}>
        {baby ? (
          // Keyed by baby, so that the next baby's page begins afresh.
          <Archive key={baby.id} baby={baby} isStill={isStill} navigation={navigation} />
        ) : (
          <NoBabyEmptyView
            subtitle={translate('添加宝宝，为您记录和管理奶粉喂养档案')}
            onAddBaby={() => navigation.navigate('AddBaby')}
          />
        )}
      </LoadState>
      <BabyChooser
        babies={babies}
        baby={baby}
        choose={choose}
        title={baby ? translate('{{name}}的奶粉档案', { name: nameOf(baby) }) : ''}
      />
    </View>
  )
}

/**
 * The first two texts are translated here before they are shown, while `failed` is handed to
 * `showServerMessage` as a key.
 */
type Texts = Record<'during' | 'done' | 'failed', TextKey>
const SAVING: Texts = { during: '正在保存', done: '保存成功', failed: '保存失败' }
const DELETING: Texts = { during: '正在删除', done: '删除成功', failed: '删除失败' }

/**
 * An open dialog. The item is fixed when the dialog opens, so that a request goes to the formula
 * that was being edited, even if the selection moves meanwhile.
 */
interface Dialog {
  kind: 'dates' | 'cans'
  item: FormulaArchiveRecord
}

interface Props extends Pick<ScreenProps, 'navigation'> {
  baby: BabyRecord
  /**
   * Passed on to `useArchive`, which asks it before reporting a failed list, so that no message
   * appears about a baby who is no longer shown.
   */
  isStill: ReturnType<typeof useBabies>['isStill']
}

/**
 * The page of a single baby. It holds the open dialog and the requests, while the timeline, the
 * summary and the dialogs only report what was pressed.
 */
function Archive({ baby, isStill, navigation }: Props) {
  const { appState } = useStore()
  const { stages, items, current, choose, reload, isCounting, figures } = useArchive(baby.id, isStill)
  const { ref, share, isSharing } = useShare()
  // `reload` returns the promise of the list alone, so pull-to-refresh waits for the stages and
  // not for the figures, which load beside them.
  const [refresh, isRefreshing] = useTask(reload)
  // One state for both dialogs, so at most one is open. Each opening stores a new object, and
  // `close` relies on that identity: opening the same item twice still gives two different
  // dialogs.
  const [dialog, setDialog] = useState<Dialog>()
  // Visibility follows `dialog`, but the item comes from the last one that was set. The date
  // dialog renders nothing without an item, so it would otherwise vanish at once instead of
  // closing.
  const edited = useLastDefined(dialog)?.item
  /** Closes only this dialog: another one may be open when an answer comes. */
  const close = () => setDialog((now) => (now === dialog ? undefined : now))

  // Takes a function instead of a promise, so that the request starts inside the task. Both edits
  // and the deletion share it, and with it `isSending`.
  const [send, isSending] = useTask(async (work: () => Promise<RequestResult>, texts: Texts) => {
    const answer = await whileLoading(work(), translate(texts.during))
    // A failure stops here: the dialog stays open with what was entered, and nothing is reloaded.
    if (!answer.success) return showServerMessage(answer, texts.failed)
    Toast.success(translate(texts.done))
    close()
    // Not awaited, so the task ends without waiting for the new data. After a deletion the
    // selected id may be gone from the list, and `useArchive` then falls back to the last formula.
    void reload()
  })
  // Runs while the date dialog is still open. That one closes only after the server has confirmed
  // the deletion, so a refused question leads back to it.
  const remove = async ({ id, formulaName: name, formulaStage: stage }: FormulaArchiveRecord) => {
    const isSure = await appState.ask({
      title: translate('删除奶粉阶段'),
      text: translate('确定要删除「{{name}} {{stage}}段」吗？删除后相关数据将无法恢复。', { name, stage }),
      yes: translate('DELETE'),
      danger: true,
    })
    if (isSure) void send(() => deleteFormulaArchiveStage(id), DELETING)
  }

  // The save button stands after the scroll view, so it stays in place while the page scrolls. The
  // picture view is mounted beside the page with the same items and figures, which keeps both
  // alike.
  return (
    <>
      <ScrollView
        contentContainerStyle={{ padding: spacing.side, gap: spacing.gap }}
        refreshControl={<PullToRefresh refreshing={isRefreshing} onRefresh={refresh} />}
      >
        <LoadState of={stages} color={TINT_COLOR}>
          <FormulaStageTimeline
            items={items}
            selectedId={current?.id}
            onItemPress={({ id }) => choose(id)}
            onItemEdit={(item) => setDialog({ kind: 'dates', item })}
            onAddPress={() => navigation.navigate('AddFormulaArchive', { babyId: baby.id })}
          />
          {current && (
            <FormulaCostSummary
              {...figures}
              onEditCanCount={() => setDialog({ kind: 'cans', item: current })}
            />
          )}
        </LoadState>
      </ScrollView>
      {stages.state === 'ready' && (
        <QButton
          testId="SAVE_PICTURE"
          // The picture needs the figures, which are still loading.
          disabled={isCounting || isSharing}
          style={styles.save}
          text={<ButtonLabel icon="HelpSave" text={translate('保存图片')} />}
          onPress={share}
        />
      )}
      {current && (
        <FormulaArchiveExportView
          ref={ref}
          babyName={nameOf(baby)}
          items={items}
          selectedId={current.id}
          {...figures}
        />
      )}
      <EditStageTimeDialog
        visible={dialog?.kind === 'dates'}
        item={edited}
        submitting={isSending}
        onConfirm={(times) => edited && send(() => updateFormulaArchiveStage(edited.id, times), SAVING)}
        onDelete={() => edited && remove(edited)}
        onClose={close}
      />
      <EditCanCountDialog
        visible={dialog?.kind === 'cans'}
        canCount={figures.canCount}
        submitting={isSending}
        onConfirm={(count) => edited && send(() => updateFormulaArchiveCanCount(edited.id, count), SAVING)}
        onClose={close}
      />
    </>
  )
}

const styles = StyleSheet.create({
  save: { marginHorizontal: spacing.side, marginVertical: 20, borderRadius: 22, backgroundColor: TINT_COLOR },
})
