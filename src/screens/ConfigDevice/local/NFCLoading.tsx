/*
 * Shows the two stages of an NFC handover: sending the message, then waiting for the appliance to
 * join the network. `useHandover` supplies the running count and `giveUp`, while an event of the
 * native module marks the first stage as done. `isReceived` alone decides which stage is current,
 * and it never goes back to false while the page is mounted.
 */
import { useEffect, useState } from 'react'
import { TouchableOpacity, View } from 'react-native'
import { LoadingType } from '@/components/loading/DiscoverLoading'
import { Tick } from '@/components/rows/CheckMark'
import { translateAll } from '@/config/i18n/translate'
import { deviceSdk } from '@/platform/deviceSdk'
import { FontText } from '@/theme/FontText'
import { QDynamicValue, QStyleSheet } from '@/theme/kit'
import { SearchPage } from './SearchPage'
import { type HandoverProps, useHandover } from './useHandover'
import { withConfigModel } from './withConfigModel'

const RECEIVED = 1

/** Sends the home's Wi-Fi to the appliance over NFC. */
function NFCLoading(props: HandoverProps) {
  const [isReceived, setReceived] = useState(false)
  // The arrow function returns the result of `on`, which React calls as the cleanup when the page
  // unmounts. The empty dependencies keep it to one subscription.
  useEffect(
    () =>
      deviceSdk
        .module('RNQenDeviceManagerModule')
        .on('DeviceOnboardingProcess', ({ process }) => process === RECEIVED && setReceived(true)),
    [],
  )
  // `count` is printed as seconds below, so it depends on this `step`; `SoftApLoading` passes 600
  // and prints a percentage.
  const { count, giveUp } = useHandover(props, {
    step: 1000,
    event: 'NFCAddDeviceResultCount',
    onUnanswered: () => props.navigation.goBack(),
  })
  const [sending, joining] = translateAll(['SEND_MESSAGE_TO_PRODUCT', 'PRODUCT_IS_CONNECTING_NETWORK'])
  // Just one step gets `seconds` at a time. On receipt the count moves to the second step and
  // carries on from its current value. The second step can be pressed in both stages.
  return (
    <SearchPage type={LoadingType.NFC}>
      <Step label={sending} seconds={isReceived ? undefined : count} isDone={isReceived} />
      <TouchableOpacity accessibilityRole="button" accessibilityLabel={joining} onPress={giveUp}>
        <Step label={joining} seconds={isReceived ? count : undefined} />
      </TouchableOpacity>
    </SearchPage>
  )
}

interface StepProps {
  label: string
  /** How long the current step has taken. */
  seconds?: number
  isDone?: boolean
}

function Step({ label, seconds, isDone }: StepProps) {
  const styles = sheet.useDynamicStyle()
  // Compared with `undefined`, so that a count of 0 still marks the step as current and shows
  // `(0s)`.
  const isCurrent = seconds !== undefined
  return (
    <View style={styles.step}>
      <View style={styles.mark}>
        {isDone && <Tick size={24} color={BLUE} />}
        {isCurrent && [0.2, 1, 0.2].map((opacity, i) => <View key={i} style={[styles.dot, { opacity }]} />)}
      </View>
      <FontText style={[styles.label, isCurrent && styles.current]}>
        {label}
        {isCurrent && `(${seconds}s)`}
      </FontText>
    </View>
  )
}

/**
 * Must stand above `sheet`, which reads it as soon as the module loads; `Step` reads it later,
 * when it renders.
 */
const BLUE = '#23c5ef'

const sheet = QStyleSheet.create({
  step: { minHeight: 54, flexDirection: 'row', alignItems: 'center', gap: 12, paddingHorizontal: 18 },
  mark: { width: 24, flexDirection: 'row', justifyContent: 'center', gap: 3 },
  dot: { width: 5, height: 5, borderRadius: 2.5, backgroundColor: BLUE },
  label: { flex: 1, minWidth: 0, fontSize: 16, lineHeight: 22, color: '#6D6D6D' },
  current: { color: new QDynamicValue('#000', '#6D6D6D') },
})

export default withConfigModel(NFCLoading)
