/*
 * Embeds the kit's index of sample pages, draws four progress rings and opens two overlays with
 * buttons. Both overlays share one string of state, so opening one rules out the other, and each
 * way out of them ends in the same `close`.
 */
import { useNavigation } from '@react-navigation/native'
import { useState } from 'react'
import { View } from 'react-native'
import { QButton } from '@/components/buttons/QButton'
import { BottomAlert } from '@/components/layers/BottomAlert'
import { Index } from '@/panel-kit/componentKit/demos/Index'
import { Progress } from '@/panel-kit/componentKit/Progress'
import { PopupIconMenu } from '@/panel-kit/published/PopupMenuKit'

export const title = 'Panel kit'

const icon = require('@/assets/images/device/defaultSmall.png')
const ENTRIES = ['扫一扫', 'Umbenennen', 'Schnelle Netzwerkkonfiguration', '删除']

const SMALL = { width: 64, height: 64 }
/**
 * All four get identical props in the loop, 0.7 as `percent` and 0.4 as `innerPercent`, so a ring
 * added here has to cope with that set. The index can serve as key because the list never changes.
 */
const RINGS = [Progress, Progress.Space, Progress.Double, Progress.Compose]

/** Links to the sample pages of the panels' kit, its progress rings and its overlays. */
export function Sample() {
  const [open, setOpen] = useState('')
  const close = () => setOpen('')
  // `useNavigation` is called within the markup below. That keeps to the rules of hooks as long as
  // the element isn't rendered conditionally.
  return (
    <View>
      <View style={{ margin: -16, marginBottom: 16, borderRadius: 16, overflow: 'hidden' }}>
        <Index navigation={useNavigation() as never} />
      </View>
      <View style={{ flexDirection: 'row', justifyContent: 'space-between', marginBottom: 16 }}>
        {RINGS.map((Ring, i) => (
          <Ring key={i} percent={0.7} innerPercent={0.4} strokeWidth={4} scaleNumber={30} style={SMALL} />
        ))}
      </View>
      <View style={{ gap: 12 }}>
        <QButton primary text="Icon menu" onPress={() => setOpen('menu')} />
        <QButton primary text="Bottom alert" onPress={() => setOpen('alert')} />
      </View>
      <PopupIconMenu
        visible={open === 'menu'}
        maskClick={close}
        data={ENTRIES.map((text) => ({ text, icon, onPress: close }))}
      />
      <BottomAlert
        modalType="QModal"
        visible={open === 'alert'}
        title="Schnelle Netzwerkkonfiguration"
        onCancel={close}
        onConfirm={close}
      />
    </View>
  )
}
