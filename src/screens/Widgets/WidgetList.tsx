/*
 * Shows a preview panel for each widget kind whose support check passes, with a button for the
 * help page below. Each panel reads its stored records through `useStoredEntries`, matches them
 * with the devices or scenes in the store, and draws them as cards without a remove badge. The
 * edit button opens `EditWidget` with the matching `type`. Coming back gives this page the focus
 * again, which makes the panels read the records anew and so pick up what was saved there.
 */
import { useFocusEffect } from '@react-navigation/native'
import { observer } from 'mobx-react'
import { useCallback, useEffect, useState } from 'react'
import { TextButton } from '@/components/buttons/TextButton'
import { BigTitleView, titleOnScroll } from '@/components/frames/BigTitleView'
import { appEvents } from '@/config/events'
import { translate } from '@/config/i18n/translate'
import {
  getAppName,
  supportControlWidget,
  supportSceneWidget,
  supportStateWidget,
} from '@/config/templateAccess'
import { testID } from '@/config/utils/testID'
import type { WidgetKind } from '@/platform/widgets/types'
import type { ScreenProps } from '@/screens/screenProps'
import { readWidgetRecords } from '@/services/widgets/records'
import type { ControlWidgetRecord, SceneWidgetRecord, StateWidgetRecord } from '@/services/widgets/types'
import {
  getSceneWidgetList,
  getWidgetAndroidConfigList,
  getWidgetConfigList,
} from '@/services/widgets/widgetLists'
import { useStore } from '@/stores/context'
import { DarkStatusBar } from '@/theme/DarkStatusBar'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { AndroidControlDeviceBox, SceneBox, StateDevieBox } from './boxes'
import { controlKey, stateKey } from './keys'
import { WidgetPreviewPanel } from './WidgetPreviewPanel'

/**
 * Names the event after which the stored entries of a kind are read again. `as const` keeps the
 * names as literal types instead of plain strings.
 */
const UPDATE_EVENTS = {
  control: 'CtrlDeviceSynchronizeFinishEvent',
  state: 'StateDeviceSynchronizeFinishEvent',
  scene: 'SceneSynchronizeFinishEvent',
} as const

/** The current entries of a kind of widget, reloaded on return to the page and after the app has updated them. */
function useStoredEntries<T>(kind: WidgetKind) {
  // Starts empty, so until the first read has ended a panel shows its tip and not its cards.
  const [entries, setEntries] = useState<T[]>([])
  // Keeps its identity as long as `kind` is the same. Without `useCallback`, each render would
  // give the focus effect a new function and run it again, and since a read sets the state, that
  // would go on without end.
  const read = useCallback(() => {
    // A read that gives no list leaves the entries already shown in place. The braces keep the
    // promise from being returned, as a focus effect may return only a cleanup function.
    void readWidgetRecords(kind).then((list) => list && setEntries(list))
  }, [kind])
  useFocusEffect(read)
  // What `on` returns serves as the effect's cleanup, so the listener lasts only as long as the
  // panel and its `kind`.
  useEffect(() => appEvents.on(UPDATE_EVENTS[kind], read), [kind, read])
  return entries
}

interface PanelProps {
  appName: string
  onEdit: () => void
}

/**
 * Shows one card per control on every phone, while `ControlEditor` shows one per device on an
 * iPhone. The cards can therefore outnumber those in the editor.
 */
const Controls = observer(function Controls({ appName, onEdit }: PanelProps) {
  const { deviceList } = useStore()
  return (
    <WidgetPreviewPanel
      id="CONTROLS"
      title={translate('APP_RAPID_CONTROL', { appName })}
      columns={2}
      data={getWidgetAndroidConfigList(useStoredEntries<ControlWidgetRecord>('control'), deviceList)}
      renderItem={(entry, width) => (
        <AndroidControlDeviceBox key={controlKey(entry)} data={entry} width={width} />
      )}
      onEdit={onEdit}
    />
  )
})

/**
 * The hook is called inside the `data` expression, which is fine because it runs unconditionally
 * on each render. Don't move it behind a condition.
 */
const States = observer(function States({ appName, onEdit }: PanelProps) {
  const { deviceList } = useStore()
  return (
    <WidgetPreviewPanel
      id="STATES"
      title={translate('APP_RAPID_STATE', { appName })}
      columns={4}
      data={getWidgetConfigList(useStoredEntries<StateWidgetRecord>('state'), deviceList)}
      renderItem={(record, width) => <StateDevieBox key={stateKey(record)} data={record} width={width} />}
      onEdit={onEdit}
    />
  )
})

const Scenes = observer(function Scenes({ appName, onEdit }: PanelProps) {
  const { scenes } = useStore()
  const entries = useStoredEntries<SceneWidgetRecord>('scene')
  const [isKnown, setKnown] = useState(false)
  // The result of the request goes straight into the state: false after a failure leaves `isKnown`
  // false, and the entries are then shown as they were stored.
  useEffect(() => void scenes.queryAllManualScenes().then(setKnown), [scenes])
  return (
    <WidgetPreviewPanel
      id="SCENES"
      title={translate('APP_RAPID_SCENE', { appName })}
      columns={4}
      // Until the scenes have loaded, no entry can be dropped as deleted.
      data={isKnown ? getSceneWidgetList(entries, scenes.allManualData) : entries}
      renderItem={(record, width) => <SceneBox key={record.id} data={record} width={width} />}
      noDataTip="ADD_SCENE_FIRST"
      onEdit={onEdit}
    />
  )
})

/** Shows the content of the widgets on the phone's home screen. */
const WidgetList = observer(function WidgetList({ navigation }: ScreenProps) {
  const { language } = useStore()
  const styles = sheet.useDynamicStyle()
  // Sets the bar style each time the page gains focus, not just on mount, so it holds again after
  // a visit to another page. The empty dependency list keeps rerenders from repeating it.
  useFocusEffect(useCallback(() => DarkStatusBar.setBarStyle('dark-content'), []))
  const appName = getAppName(language.key)
  // Builds the props that the panels have in common. `type` has to be one of the keys of `EDITORS`
  // in `EditWidget`, which chooses the editor by it.
  const panel = (type: 'controlDevice' | 'stateDevice' | 'scene') => ({
    appName,
    onEdit: () => navigation.navigate('EditWidget', { type }),
  })
  return (
    <BigTitleView
      title={translate('LITTLE_COMPONENTS')}
      style={styles.page}
      contentContainerStyle={styles.content}
    >
      {supportControlWidget() && <Controls {...panel('controlDevice')} />}
      {supportStateWidget() && <States {...panel('stateDevice')} />}
      {supportSceneWidget() && <Scenes {...panel('scene')} />}
      <TextButton
        {...testID('WIDGET_HELP')}
        style={styles.help}
        textStyle={styles.helpText}
        onPress={() => navigation.navigate('WidgetHelp')}
      >
        {translate('HOW_TO_ADD_WIDGET')}
      </TextButton>
    </BigTitleView>
  )
})

/**
 * Puts the option on the observer component itself and gives the export a type that includes it.
 */
export default Object.assign(WidgetList, {
  navigationOptions: titleOnScroll,
})

const sheet = QStyleSheet.create({
  page: { backgroundColor: DynamicColors.navBarColor },
  content: { paddingHorizontal: spacing.side, gap: spacing.gap },
  help: { minHeight: 48, alignItems: 'center', justifyContent: 'center' },
  helpText: { fontSize: 15, lineHeight: 22, textAlign: 'center', color: DynamicColors.tintColor },
})
