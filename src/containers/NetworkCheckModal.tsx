/*
 * Shows a dialog while the phone is offline and lets other code check, pause and resume this. One
 * `NetworkCheck` per mounted modal holds the pause flag and is registered as `NetworkModal`; it
 * changes the React state through the setter it was given. The event `startCheckNetWork` triggers
 * the first reading and then the subscription to changes. Readings and changes reach the dialog
 * only through `updateDialog`, which drops them during a pause.
 */
import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { Image, Platform, Text, View } from 'react-native'
import { DialogModal } from '@/components/layers/DialogModal'
import { appEvents } from '@/config/events'
import { translate } from '@/config/i18n/translate'
import { network } from '@/platform/network'
import { isPanelOpen } from '@/services/device/openPanels'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { NetworkHelpModal } from './NetworkHelpModal'
import { useHandle } from './useHandle'

const picture = require('@/assets/images/no_network.png')

/**
 * A failed query and an unknown state both count as offline, since only an explicit `true` passes.
 */
async function isConnected() {
  try {
    return (await network.fetch()).connected === true
  } catch {
    return false
  }
}

/** The dialog that says that the phone has no network. It watches the network from `startCheckNetWork` on. */
export const NetworkCheckModal = observer(function NetworkCheckModal() {
  const styles = sheet.useDynamicStyle()
  const { color } = styles.text
  const [dialog, setDialog] = useState({ shown: false, opening: 0 })
  const [help, setHelp] = useState(false)
  // The initialiser runs once, so the pause flag and the listeners stay with the same object
  // across renders.
  const [check] = useState(() => new NetworkCheck(setDialog))

  useHandle('NetworkModal', () => check)
  useEffect(() => check.listen(), [])

  return (
    <>
      {/* Browsers have to load the picture while there still is a network. */}
      {Platform.OS === 'web' && <Image source={picture} style={styles.early} />}
      <DialogModal
        // A new key opens the dialog again, on top of other layers.
        key={dialog.opening}
        visible={dialog.shown && !isPanelOpen()}
        level={10}
        title={
          <View style={styles.title}>
            <Image source={picture} style={styles.picture} />
            <Text style={styles.text}>{translate('NETWORK_UNCONTENTED_TIP')}</Text>
          </View>
        }
        buttons={[
          { text: translate('LOOK_HELP'), color, onClick: () => setHelp(true) },
          {
            text: translate('CLOSE'),
            color,
            // Keeps `opening`, and with it the key, so the dialog is closed rather than replaced
            // by a new one. The next report of a missing network shows it again.
            onClick: () => setDialog(({ opening }) => ({ opening, shown: false })),
          },
        ]}
      />
      <NetworkHelpModal visible={help} onDismiss={() => setHelp(false)} />
    </>
  )
})

interface DialogState {
  shown: boolean
  /** Counts how often the open dialog was opened again. */
  opening: number
}

type Update = (change: (state: DialogState) => DialogState) => void

class NetworkCheck {
  private paused = false
  private readonly update: Update

  constructor(update: Update) {
    this.update = update
  }

  /**
   * The public methods are arrow functions, so callers can pass them on without losing `this`.
   */
  readonly pause = () => {
    this.paused = true
  }

  readonly start = () => {
    if (!this.paused) return
    this.paused = false
    void this.read()
  }

  readonly checkNetwork = () => this.read(true)

  /**
   * Answers truthfully even during a pause; only the dialog is left alone then.
   */
  private async read(anew = false) {
    const connected = await isConnected()
    this.updateDialog(connected, anew)
    return connected
  }

  private updateDialog(connected: boolean, anew = false) {
    if (this.paused) return
    this.update((state) => {
      // Equal values mean the dialog is wrong: hidden (false) while offline (false) becomes shown,
      // and shown while online becomes hidden.
      if (state.shown === connected) return { ...state, shown: !connected }
      // Here the dialog is already right. Only an explicit check with the dialog open raises
      // `opening`, say from 0 to 1; otherwise the same object is returned and nothing changes.
      return anew && state.shown ? { ...state, opening: state.opening + 1 } : state
    })
  }

  /** Returns the function that stops listening. */
  listen() {
    let watching = false
    let ended = false
    let stopWatching = () => {}
    const stopListening = appEvents.on('startCheckNetWork', async ({ callback }) => {
      if (!watching) {
        // Set before the wait, so a second event during the first reading doesn't subscribe again.
        watching = true
        await this.read()
        // After unmounting, the cleanup has already run with the empty `stopWatching`; a
        // subscription made now would never end.
        if (ended) return
        stopWatching = network.onChange(({ connected }) => this.updateDialog(connected === true))
      }
      callback?.({ haveNetwork: await isConnected() })
    })
    return () => {
      ended = true
      stopListening()
      stopWatching()
    }
  }
}

const sheet = QStyleSheet.create({
  early: { position: 'absolute', width: 0, height: 0 },
  title: { alignItems: 'center', gap: 12 },
  picture: { width: 90, height: 90 },
  text: {
    fontSize: 18,
    lineHeight: 26,
    fontWeight: '600',
    textAlign: 'center',
    color: DynamicColors.titleTextColor,
  },
})
