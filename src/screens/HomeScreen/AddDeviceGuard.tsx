import { makeAutoObservable, runInAction } from 'mobx'
import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { Platform } from 'react-native'
import { ButtonDialog } from '@/components/layers/ButtonDialog'
import { QModal } from '@/components/layers/QModal'
import { AfterFrame } from '@/components/loading/AfterFrame'
import { translate } from '@/config/i18n/translate'
import { appLife } from '@/platform/appLife'
import { phoneSwitches } from '@/platform/phoneSwitches'
import type { PhoneSwitch } from '@/platform/phoneSwitches/types'
import { navigation } from '@/services/navigation'
import { blePermissionKey, getPermissionStatus, type PermissionKey } from '@/services/permissions/status'
import { useStore } from '@/stores/context'
import type { HomesStore } from '@/stores/homes/HomesStore'
import { TINT_COLOR } from '@/theme/palettes'

const has = async (key: PermissionKey) => ['granted', 'limited'].includes(await getPermissionStatus(key))

/** Whether a switch of the phone is on; false if that can't be read. */
async function isOn(name: PhoneSwitch) {
  try {
    if (name === 'location') return await phoneSwitches.location()
    const state = await phoneSwitches.bluetooth()
    // Without the permission, which is checked next, an iPhone doesn't tell whether Bluetooth is on.
    return state === 'on' || (state === 'unauthorized' && Platform.OS === 'ios')
  } catch {
    return false
  }
}

/**
 * Adding a device needs location and Bluetooth, each switched on and allowed. The guard asks for what is missing,
 * and goes on by itself when the user comes back from the phone's settings.
 */
export class AddDeviceGuard {
  /** The switch that the person is asked to turn on. */
  missing: PhoneSwitch | undefined = undefined

  readonly #homes: HomesStore
  readonly #from: string
  #running = false
  #inSettings = false
  #ended = false

  /** `from` names the button that leads here. */
  constructor(homes: HomesStore, from: string) {
    this.#homes = homes
    this.#from = from
    makeAutoObservable(this, {}, { autoBind: true })
  }

  /** Listens for the return from the phone's settings; returns the function that ends the guard. */
  watch() {
    this.#ended = false
    const stop = appLife.onStateChange((state) => {
      if (state !== 'active' || !this.#inSettings) return
      this.#inSettings = false
      void this.run()
    })
    return () => {
      this.#ended = true
      stop()
    }
  }

  async run() {
    if (this.#running) return
    this.#running = true
    try {
      await this.check()
    } catch (error) {
      console.warn('The permissions could not be read.', error)
    } finally {
      this.#running = false
    }
  }

  private async check() {
    for (const name of ['location', 'bluetooth'] as const) {
      if (await isOn(name)) continue
      return runInAction(() => {
        this.missing = name
      })
    }
    const allowed = (await has('LOCATION')) && (await has(blePermissionKey()))
    if (this.#ended) return
    if (allowed) await this.#homes.goToAddDevice({ from: this.#from })
    else navigation.navigate('AddDevicePermissionSettings')
  }

  close() {
    this.missing = undefined
  }

  openSettings() {
    const { missing } = this
    this.close()
    if (!missing) return
    this.#inSettings = true
    phoneSwitches.openSettings(missing).catch(console.warn)
  }
}

/** A guard that lives as long as the component, which has to render `AddDeviceAlerts` for it. */
export function useAddDeviceGuard(from: string) {
  const { homes } = useStore()
  const [guard] = useState(() => new AddDeviceGuard(homes, from))
  useEffect(() => guard.watch(), [guard])
  return guard
}

export const AddDeviceAlerts = observer(function AddDeviceAlerts({ guard }: { guard: AddDeviceGuard }) {
  const buttons = [
    { text: translate('取消'), onClick: guard.close },
    { text: translate('去开启'), color: TINT_COLOR, onClick: guard.openSettings },
  ]
  const alert = (name: PhoneSwitch, texts: { title?: string; content: string }) => (
    <QModal
      visible={guard.missing === name}
      transparent
      animationType="fade"
      level={3}
      onRequestClose={guard.close}
    >
      <ButtonDialog {...texts} buttons={buttons} />
    </QModal>
  )
  return (
    <AfterFrame>
      {alert('location', {
        title: translate('未获取到定位权限'),
        content: translate('本应用需要精确位置权限，用于设备配网、发现附近设备等功能。'),
      })}
      {alert('bluetooth', { content: translate('添加设备前，请先开启手机蓝牙') })}
    </AfterFrame>
  )
})
