/*
 * Lets the user choose and order the entries of one kind of widget, picked by the route's `type`.
 * Each editor gets a working list from `useEdited`, derives from it the entries that can be shown
 * now, and hands `Editor` a grid of these and the candidates to go below it. Adding, removing and
 * sorting go through `change`, whose callback receives the full working list and not just the
 * visible part. Nothing is stored until `Editor` saves what it got as `toSave`.
 */
import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { titleOnScroll } from '@/components/frames/BigTitleView'
import { EmptyStateView } from '@/components/loading/EmptyStateView'
import { LoadState } from '@/components/loading/LoadState'
import { translate } from '@/config/i18n/translate'
import { isIPhone } from '@/platform/phoneSystem'
import type { ScreenProps } from '@/screens/screenProps'
import { getDeviceId, isSameDevice } from '@/services/device/identity'
import { getItemForPk } from '@/services/products/productService'
import { sceneRecords } from '@/services/widgets/records'
import type { ControlWidgetRecord, SceneWidgetRecord, StateWidgetRecord } from '@/services/widgets/types'
import {
  hasControl,
  hasState,
  sortControls,
  withControl,
  withoutControl,
  withoutState,
  withState,
} from '@/services/widgets/widgetEdits'
import {
  getSceneWidgetList,
  getWidgetAndroidConfigList,
  getWidgetConfigList,
} from '@/services/widgets/widgetLists'
import { useStore } from '@/stores/context'
import { MOST_ANDROID_ITEMS, MOST_ENTRIES } from '@/stores/WidgetSync'
import { AndroidControlDeviceBox, ControlDeviceBox, SceneBox, StateDevieBox } from './boxes'
import { DeviceCandidates, SceneCandidates } from './Candidates'
import { ChosenGrid } from './ChosenGrid'
import { Editor, useEdited } from './Editor'
import { controlKey, stateKey } from './keys'

/** The new order of the visible entries, followed by those that aren't visible now. */
const reorder = <T,>(list: T[], shown: T[], order: T[]) => [
  ...order,
  ...list.filter((entry) => !shown.includes(entry)),
]

/**
 * The platform decides what a card stands for. On an iPhone it is a device record with all its
 * controls, elsewhere a single control, so a device with three controls fills one slot or three.
 * Limit, count, keys and the way to remove a card follow from that choice.
 */
const ControlEditor = observer(function ControlEditor() {
  const { deviceList } = useStore()
  const edited = useEdited<ControlWidgetRecord>('control')
  const { list, change, setFull } = edited
  const devices = getWidgetConfigList(list, deviceList)
  const items = getWidgetAndroidConfigList(list, deviceList)
  const byDevice = isIPhone()
  const limit = byDevice ? MOST_ENTRIES : MOST_ANDROID_ITEMS
  // Has to count the same things that the grid shows, because it is compared with `limit` before
  // an entry is added and is also shown in the title of the page.
  const count = byDevice ? devices.length : items.length
  return (
    <Editor
      edited={edited}
      count={count}
      limit={limit}
      // Until the devices have loaded, no entry can be dropped as deleted.
      toSave={deviceList.data.length && list ? devices : list}
      grid={
        byDevice ? (
          <ChosenGrid
            columns={4}
            maxCount={limit}
            data={devices}
            keyExtractor={getDeviceId}
            renderItem={(record, width) => (
              <ControlDeviceBox
                data={record}
                width={width}
                onDelete={() => change((now) => now.filter((other) => !isSameDevice(other, record)))}
              />
            )}
            onDragRelease={(order) => change((now) => reorder(now, devices, order))}
          />
        ) : (
          <ChosenGrid
            columns={2}
            maxCount={limit}
            data={items}
            keyExtractor={controlKey}
            renderItem={(entry, width) => (
              <AndroidControlDeviceBox
                data={entry}
                width={width}
                onDelete={() => change((now) => withoutControl(now, entry, entry.oneConfig.id))}
              />
            )}
            onDragRelease={(order) => change((now) => sortControls(now, order))}
          />
        )
      }
    >
      <DeviceCandidates
        title={translate('MORE_DEVICE')}
        items="convenientControl"
        isChosen={(device, id) => hasControl(devices, device, id)}
        onChange={(device, item, add) => {
          // Removing needs no look at the limit, so it is done before that check.
          if (!add) return change((now) => withoutControl(now, device, item.id))
          // On an iPhone a device takes one slot, however many entries it has.
          const hasPlace = byDevice && devices.some((record) => isSameDevice(record, device))
          // At the limit, a new device opens the dialog and the list stays as it is. Another
          // control for a device that already has a card on an iPhone still goes through, as
          // `count` does not grow.
          if (count >= limit && !hasPlace) return setFull(true)
          // Where cards are single controls, one without a `sort` gets the present count, so with
          // 3 entries shown it gets 3. An existing `sort` is kept even when it is 0, since `??`
          // replaces only null and undefined.
          const placed = byDevice ? item : { ...item, sort: item.sort ?? count }
          // The callback starts from `now`, not from the `list` of this render, so two quick taps
          // don't overwrite each other's change.
          change((now) => withControl(now, device, getItemForPk(device.productKey), placed))
        }}
      />
    </Editor>
  )
})

/**
 * A state record is one card on both platforms, so the number of shown records is compared with
 * the limit directly, without the exception that controls have for a device already placed.
 */
const StateEditor = observer(function StateEditor() {
  const { deviceList } = useStore()
  const edited = useEdited<StateWidgetRecord>('state')
  const { list, change, setFull } = edited
  // `reorder` recognises the shown records by object identity, so they have to be the same objects
  // as in the list. With A, B and C in the list and B not visible, dragging C before A gives C, A,
  // B.
  const shown = getWidgetConfigList(list, deviceList)
  return (
    <Editor
      edited={edited}
      count={shown.length}
      limit={MOST_ENTRIES}
      toSave={deviceList.data.length && list ? shown : list}
      grid={
        <ChosenGrid
          columns={4}
          maxCount={MOST_ENTRIES}
          data={shown}
          keyExtractor={stateKey}
          renderItem={(record, width) => (
            <StateDevieBox
              data={record}
              width={width}
              onDelete={() => change((now) => withoutState(now, record, record.id))}
            />
          )}
          onDragRelease={(order) => change((now) => reorder(now, shown, order))}
        />
      }
    >
      <DeviceCandidates
        title={translate('MORE_DEVICE_STATE')}
        items="convenientState"
        isChosen={(device, id) => hasState(shown, device, id)}
        onChange={(device, item, add) => {
          if (!add) return change((now) => withoutState(now, device, item.id))
          // Applies to adding only. At the limit the dialog opens and the function returns before
          // the list is changed.
          if (shown.length >= MOST_ENTRIES) return setFull(true)
          change((now) => withState(now, device, getItemForPk(device.productKey), item))
        }}
      />
    </Editor>
  )
})

/**
 * Unlike the device editors, this one starts the request for its source data itself. Until that
 * has succeeded, the stored entries are shown and saved unfiltered; afterwards
 * `getSceneWidgetList` matches them with the scenes.
 */
const SceneEditor = observer(function SceneEditor() {
  const { scenes, homes } = useStore()
  const edited = useEdited<SceneWidgetRecord>('scene')
  const { list, change, setFull } = edited
  const [state, setState] = useState<'loading' | 'ready' | 'failed'>('loading')
  // Runs on mount and is also handed to `LoadState` along with the state. Going back to 'loading'
  // first clears the result of an earlier attempt.
  const load = async () => {
    setState('loading')
    setState((await scenes.queryAllManualScenes()) ? 'ready' : 'failed')
  }
  // `void` discards the promise, because React takes what an effect returns for its cleanup
  // function.
  useEffect(() => void load(), [])
  // False after a failed request too, so a failure doesn't remove entries that merely couldn't be
  // matched.
  const isKnown = state === 'ready'
  // The empty fallback lets the grid render before the stored records are there. `toSave` tests
  // `list` itself, so this fallback is not what gets saved.
  const shown = isKnown ? getSceneWidgetList(list, scenes.allManualData) : (list ?? [])
  const candidates = sceneRecords(scenes.allManualData, homes.data)
  return (
    <Editor
      edited={edited}
      count={shown.length}
      limit={MOST_ENTRIES}
      toSave={list && shown}
      grid={
        <ChosenGrid
          columns={4}
          maxCount={MOST_ENTRIES}
          data={shown}
          keyExtractor={({ id }) => String(id)}
          renderItem={(record, width) => (
            <SceneBox
              data={record}
              width={width}
              onDelete={() => change((now) => now.filter(({ id }) => id !== record.id))}
            />
          )}
          onDragRelease={(order) => change((now) => reorder(now, shown, order))}
        />
      }
    >
      <SceneCandidates
        title={translate('MORE_DEVICE_SCENE')}
        scenes={candidates}
        isChosen={(id) => shown.some((record) => record.id === id)}
        onChange={(id, add) => {
          if (!add) return change((now) => now.filter((record) => record.id !== id))
          if (shown.length >= MOST_ENTRIES) return setFull(true)
          // The `!` relies on `id` coming from `candidates`, the same array that is offered for
          // choice below. The new scene goes to the end of the list.
          change((now) => [...now, candidates.find((scene) => scene.id === id)!])
        }}
      />
      {!candidates.length && (
        <LoadState of={{ state, load }}>
          <EmptyStateView text1={translate('ADD_SCENE_FIRST')} />
        </LoadState>
      )}
    </Editor>
  )
})

/**
 * The keys are the values the route's `type` can have, and `WidgetList` passes the same ones, so a
 * new kind needs an entry here.
 */
const EDITORS = { controlDevice: ControlEditor, stateDevice: StateEditor, scene: SceneEditor }

/** Chooses and sorts the content of one kind of widget. */
export default function EditWidget({ route }: ScreenProps<{ type: keyof typeof EDITORS }>) {
  // A route without params, or without a `type`, opens the editor for controls.
  const Kind = EDITORS[route.params?.type ?? 'controlDevice']
  return <Kind />
}

EditWidget.navigationOptions = titleOnScroll
