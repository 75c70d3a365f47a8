/*
 * Shows the steps that make an appliance ready and then hands the same `device` on to BleAdd. The
 * steps come from the device's own guide or, without one, from the product that covers its key.
 * For one product, marked steps are drawn by PumpStep, which sets small pictures into the line of
 * text; all others are left to StepGuideList.
 */
import { useState } from 'react'
import { Image, StyleSheet, View } from 'react-native'
import { CardPage } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { isValidConfig } from '@/config/products/productTexts'
import type { GuideItem, IProduct } from '@/config/products/types'
import { settings } from '@/config/settings'
import type { ScreenProps } from '@/screens/screenProps'
import { getItemCoveringPk } from '@/services/products/ProductLookups'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { GuideTitle, ReadyButton } from '../guides/GuideParts'
import { GuidePicture, StepGuideList } from '../guides/StepGuideList'
import type { GuideStep } from '../guides/steps'

type Device = Partial<IProduct>

const { guidePictures, products } = settings

/**
 * A product may have one key, a list of keys or none: 'a' and ['a', 'b'] both give 'a', and a
 * missing device gives ''.
 */
const firstKey = (device?: Device) => [device?.productKey ?? []].flat()[0] ?? ''

function guideOf(device?: Device): GuideItem[] {
  // A guide that came with the device wins even if it has no content. The result is then an empty
  // list, and the product isn't looked up.
  if (device?.bleAddConfig) return device.bleAddConfig.content ?? []
  const guide = getItemCoveringPk(firstKey(device))?.bleAddConfig
  return isValidConfig(guide) ? guide!.content : []
}

const stepsOf = (device?: Device) =>
  guideOf(device).map(({ tips, image, darkImage, renderBox }): GuideStep => {
    // The guide's own `renderBox` is left out here and serves only as a mark below. Without this,
    // steps of other products would carry it on to the list.
    const step = { tips, image, darkImage }
    const isDrawn = renderBox && firstKey(device) === products.pump64.productKey
    return isDrawn ? { ...step, renderBox: () => <PumpStep step={step} /> } : step
  })

/** Guide to making a Bluetooth appliance ready, before the phone looks for it. */
export default function BleDeviceTipsScreen({ navigation, route }: ScreenProps<{ device: Device }>) {
  const device = route.params?.device
  // Worked out on the first render only; params that change later don't alter the steps.
  const [steps] = useState(() => stepsOf(device))
  return (
    <CardPage footer={<ReadyButton onPress={() => navigation.navigate('BleAdd', { device })} />}>
      <GuideTitle>{translate('BLE_DEVICE_GUIDE_TEXT')}</GuideTitle>
      <StepGuideList data={steps} noShowStepTtile nowShowContentLine />
    </CardPage>
  )
}

/** Pictures of the pump's light and button, by the characters that stand for them in the text. */
const ICONS: Record<string, string> = { '☼': guidePictures.light, '⏻': guidePictures.power }

/** A step whose text contains pictures of the pump's light and button. */
function PumpStep({ step }: { step: GuideStep }) {
  const styles = sheet.useDynamicStyle()
  // The two characters hold the places of the pictures. Splitting by a group in brackets keeps
  // them as pieces: 'a ☼ b' becomes 'a ', '☼' and ' b'. The light occurs more than once, which is
  // why the pieces are keyed by place. `step.tips` only decides whether this text is shown.
  const text = translate(
    '开机并检查“ {{light}} ”是否处于闪烁状态。若未闪烁，可长按“ {{button}} ”直至“ {{light}} ”闪烁，进入待配对状态。',
    { light: '☼', button: '⏻' },
  )
  return (
    <View>
      {!!step.image && (
        <>
          <GuidePicture step={step} isLarge />
          <View style={styles.line} />
        </>
      )}
      {!!step.tips && (
        <FontText style={styles.text}>
          {text
            .split(/([☼⏻])/)
            .map((piece, place) =>
              ICONS[piece] ? (
                <Image
                  key={place}
                  source={{ uri: ICONS[piece] }}
                  style={piece === '☼' ? plain.light : styles.power}
                />
              ) : (
                piece
              ),
            )}
        </FontText>
      )}
    </View>
  )
}

/**
 * The light keeps its own colours in every theme, so it needs no dynamic style; the button is
 * tinted like the text around it.
 */
const plain = StyleSheet.create({ light: { width: 12, height: 13 } })

const sheet = QStyleSheet.create({
  line: { height: 1, marginVertical: 12, backgroundColor: DynamicColors.borderBottomColor },
  power: { width: 14, height: 15, tintColor: DynamicColors.titleTextColor },
  text: { fontSize: 16, lineHeight: 26, color: DynamicColors.titleTextColor },
})
