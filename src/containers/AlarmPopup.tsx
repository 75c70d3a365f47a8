/*
 * Shows the alarm that an AlarmQueue has picked and passes the user's answer back to it. The queue
 * decides what is shown and when; the dialog only reads its observable fields and calls its two
 * actions. The alarm's title and text are keys that are looked up in the language data of the
 * appliance's product. Picture and colour follow from the alarm's type.
 */
import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { Image, ScrollView, Text, useWindowDimensions, View } from 'react-native'
import { DialogModal } from '@/components/layers/DialogModal'
import { BulletLine } from '@/components/rows/BulletLine'
import { translate } from '@/config/i18n/translate'
import type { AlarmInfo } from '@/services/device/types'
import { getProductLanguage } from '@/services/products/productService'
import { useStore } from '@/stores/context'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { AlarmQueue } from './AlarmQueue'

const LOOKS = {
  alerts: { icon: require('@/assets/images/pop_icon_alarm.png'), colour: DynamicColors.alertColor },
  warn: { icon: require('@/assets/images/pop_icon_warn.png'), colour: DynamicColors.warnColor },
  fault: { icon: require('@/assets/images/pop_icon_fault.png'), colour: DynamicColors.faultColor },
}
/**
 * A type without an entry of its own gets the look of a fault, so the title has a picture and a
 * colour in every case.
 */
const looksOf = (type: string) => LOOKS[type as keyof typeof LOOKS] ?? LOOKS.fault

/** The dialog that reports an appliance's alarm or fault, with a button that opens its panel. */
export const AlarmPopup = observer(function AlarmPopup() {
  const stores = useStore()
  // The initialiser runs on the first render only, so the queue keeps its state for as long as the
  // popup is mounted.
  const [queue] = useState(() => new AlarmQueue(stores))
  // The function that watch returns becomes the effect's cleanup: unmounting stops the reaction
  // and clears the pending timer.
  useEffect(() => queue.watch(), [])
  // Reading these fields during the render is what makes the observer draw again when the queue
  // changes them.
  const { alarm, shown, opening } = queue
  // The key is made of the alarm's time and name, so another alarm gets a newly mounted dialog
  // instead of taking over the state of the one before it.
  return (
    <DialogModal
      key={alarm && `${alarm.time} ${alarm.name}`}
      visible={shown}
      title={alarm && <AlarmTitle alarm={alarm} />}
      content={alarm && <AlarmText alarm={alarm} />}
      buttons={[
        { text: translate('I_KONW'), onClick: queue.confirm },
        { text: translate('LOOK_NOW'), onClick: queue.openDevice, disabled: opening },
      ]}
    />
  )
})

/**
 * Returns a lookup bound to the alarm's product and the current language. A text that isn't found
 * becomes an empty string, so that the title never contains the word undefined.
 */
function useProductText({ device }: AlarmInfo) {
  const { key } = useStore().language
  return (name: string) => getProductLanguage(device?.productKey ?? '', key, name) ?? ''
}

const AlarmTitle = observer(function AlarmTitle({ alarm }: { alarm: AlarmInfo }) {
  const styles = sheet.useDynamicStyle()
  const text = useProductText(alarm)
  const { icon, colour } = looksOf(alarm.type)
  const color = colour.useDynamicValue()
  return (
    <View style={styles.head}>
      <Image source={icon} style={styles.icon} />
      <Text style={[styles.title, { color }]}>{`${alarm.device?.name ?? ''}${text(alarm.name)}!`}</Text>
    </View>
  )
})

/**
 * An entry with a title is drawn as a centred line and its rowText is ignored; a bullet appears
 * only for an entry without a title.
 */
const AlarmText = observer(function AlarmText({ alarm }: { alarm: AlarmInfo }) {
  const styles = sheet.useDynamicStyle()
  const text = useProductText(alarm)
  // Leaves 350 points for the rest of the dialog: in a window 800 high the text gets up to 450 and
  // scrolls beyond that.
  const maxHeight = useWindowDimensions().height - 350
  return (
    <ScrollView style={{ maxHeight }} bounces={false} showsVerticalScrollIndicator={false}>
      <View style={styles.lines}>
        {alarm.action?.content?.map(({ title, rowText }, index) =>
          title ? (
            <Text key={index} style={styles.line}>
              {text(title)}
            </Text>
          ) : (
            rowText && <BulletLine key={index}>{text(rowText)}</BulletLine>
          ),
        )}
      </View>
    </ScrollView>
  )
})

const sheet = QStyleSheet.create({
  head: { alignItems: 'center', gap: 12 },
  icon: { width: 90, height: 90 },
  title: { fontSize: 20, lineHeight: 28, fontWeight: '500', textAlign: 'center' },
  lines: { gap: 6 },
  line: { fontSize: 15, lineHeight: 22, textAlign: 'center', color: DynamicColors.subTitleTextColor },
})
