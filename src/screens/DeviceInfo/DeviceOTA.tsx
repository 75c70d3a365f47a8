/*
 * Runs a firmware update through one `FirmwareUpdate` object, which the parts of the page observe.
 * Until a version is offered the installed one is shown, then the offer with its start button,
 * then the progress. The result dialog lies over all three, and its buttons retry, leave or go to
 * the main page. Leaving is held back for as long as `mayLeave` refuses it.
 */
import { observer } from 'mobx-react'
import { useEffect, useRef, useState } from 'react'
import { View } from 'react-native'
import { FormSubmitButton } from '@/components/forms/FormSubmitButton'
import { useBackGuard } from '@/components/hooks/useBackGuard'
import { useLeave } from '@/components/hooks/useLeave'
import { LoadState } from '@/components/loading/LoadState'
import { ProductIcon } from '@/components/pictures/ProductIcon'
import { Card, CardPage } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { stayAwake } from '@/platform/awake'
import type { ScreenProps } from '@/screens/screenProps'
import type { DeviceRecord } from '@/services/device/types'
import type { FirmwareType } from '@/services/sdk/deviceManager'
import { Toast } from '@/services/toast'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { FirmwareUpdate } from './FirmwareUpdate'
import { OtaProgressBar } from './OtaProgressBar'
import { OtaResultModal } from './OtaResultModal'

type Props = ScreenProps<{ device: DeviceRecord; otaType: FirmwareType }>

/**
 * An empty version shows as two dashes after the prefix.
 */
const versionName = (version: string) => `TAVEMI.${version || '--'}`

/** Updates the firmware of an appliance, or of the module that connects it. */
export default function DeviceOTA(props: Props) {
  // The check sits in a component of its own because `Update` calls hooks that need an appliance,
  // and hooks can't be skipped by an early return.
  return props.route.params?.device ? <Update {...props} device={props.route.params.device} /> : null
}

// Turns off the swipe back, so that a gesture doesn't start to close the page during an update.
DeviceOTA.navigationOptions = { gestureEnabled: false }

const Update = observer(function Update({ navigation, route, device }: Props & { device: DeviceRecord }) {
  const stores = useStore()
  // The initialiser runs once, so the same object lasts for the whole visit. Created in the render
  // itself, it would lose its progress each time.
  const [update] = useState(() => new FirmwareUpdate(device, route.params?.otaType ?? 'MCU', stores))
  // A ref, because the guard has to see the new value immediately, without waiting for a render.
  const isLeaving = useRef(false)
  const leave = useLeave()

  // Runs once. What `open` returns becomes the effect's cleanup, so it has to be a function or
  // undefined.
  useEffect(() => update.open(stores.language.key), [])
  useEffect(() => stayAwake('DeviceOTA'), [])
  // Holds the user back only if the update forbids leaving and the dialog's leave button wasn't
  // used.
  useBackGuard(() => !isLeaving.current && !update.mayLeave())
  useEffect(() => {
    // Leaves early in other states, so that the cleanup only ever hides the toast that this effect
    // has shown. It runs when the state changes and when the page closes.
    if (update.checking !== 'loading') return
    Toast.loading(translate('CHECK_VERSION'))
    return Toast.hideLoading
  }, [update.checking])

  return (
    <>
      <CardPage>
        {!update.isOffered ? (
          <InstalledVersion update={update} device={device} />
        ) : update.isUpdating ? (
          <RunningUpdate update={update} device={device} />
        ) : (
          <NewVersion update={update} />
        )}
      </CardPage>
      <OtaResultModal
        state={update.dialog}
        version={update.offered ? versionName(update.offered) : '--'}
        onClose={update.closeDialog}
        onRetry={() => void update.start()}
        onLeave={() => {
          // Has to be set before `leave`, or the guard could still stop it.
          isLeaving.current = true
          leave()
        }}
        onDone={() => {
          update.closeDialog()
          // Replaces the whole stack, so there is no way back to this page or to those below it.
          navigation.reset({ index: 0, routes: [{ name: 'Main' }] })
        }}
      />
    </>
  )
})

interface PartProps {
  update: FirmwareUpdate
  device: DeviceRecord
}

const InstalledVersion = observer(function InstalledVersion({ update, device }: PartProps) {
  const { language, deviceShare } = useStore()
  const styles = sheet.useDynamicStyle()
  // During loading the toast already tells what happens, so only the version is shown. Users with
  // read-only access see nothing else either. For others, `load` below repeats the check.
  const state = update.checking
  return (
    <View style={styles.middle}>
      <FontText fontFamily="SHB" style={styles.version}>
        {versionName(update.current)}
      </FontText>
      {state !== 'loading' && !deviceShare.isReadOnly(device) && (
        <LoadState of={{ state, load: () => update.check(language.key) }}>
          <FontText style={styles.text}>{translate('HAED_NEW_VERSION')}</FontText>
        </LoadState>
      )}
    </View>
  )
})

const NewVersion = observer(function NewVersion({ update }: Pick<PartProps, 'update'>) {
  // An appliance at work can't be updated: the button is disabled and a text above it gives the
  // reason.
  const styles = sheet.useDynamicStyle()
  return (
    <Card>
      <View style={styles.offer}>
        <FontText fontFamily="SHB" style={styles.version}>
          {versionName(update.offered)}
        </FontText>
        <FontText style={styles.text}>{`${translate('新版本内容')}: ${update.notes}`}</FontText>
      </View>
      <View style={styles.button}>
        {update.isAtWork && <FontText style={styles.text}>{translate('UPDATE_AFTER_WORK')}</FontText>}
        <FormSubmitButton
          testId="START_UPDATE"
          title={translate('立即更新')}
          disabled={update.isAtWork}
          isLoading={update.isStarted}
          onPress={update.start}
        />
      </View>
    </Card>
  )
})

const RunningUpdate = observer(function RunningUpdate({ update, device }: PartProps) {
  // The figure and the bar read the same `progress`, so they can't differ.
  const styles = sheet.useDynamicStyle()
  return (
    <>
      <Card>
        <View style={styles.running}>
          <ProductIcon productKey={device.productKey} size={96} />
          <FontText fontFamily="SHB" style={styles.version}>
            {`${update.progress}%`}
          </FontText>
          <FontText style={styles.text}>{translate('更新中')}</FontText>
          <OtaProgressBar progress={update.progress} />
        </View>
      </Card>
      <View style={styles.about}>
        <FontText style={styles.text}>{`${translate('更新版本')}: ${versionName(update.offered)}`}</FontText>
        <FontText style={styles.text}>{`${translate('更新说明')}: ${update.notes}`}</FontText>
      </View>
    </>
  )
})

const sheet = QStyleSheet.create({
  middle: { paddingTop: 60, alignItems: 'center', gap: 8 },
  offer: { padding: 18, gap: 8 },
  button: { paddingHorizontal: 18, gap: 12 },
  running: { padding: 18, alignItems: 'center', gap: 8 },
  about: { paddingHorizontal: 18, gap: 6 },
  version: { fontSize: 26, lineHeight: 36, color: DynamicColors.titleTextColor },
  text: { fontSize: 15, lineHeight: 22, color: DynamicColors.subTitleTextColor },
})
