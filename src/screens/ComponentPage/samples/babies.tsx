/*
 * Shows avatars, analysis cards, the empty view and the switcher sheet with two fixed babies. A
 * choice in the sheet lands in `selected`, which feeds the large avatar, the text of one card and
 * the id marked in the sheet.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { AiAnalysisCard } from '@/components/babies/AiAnalysisCard'
import { BabyAvatar } from '@/components/babies/BabyAvatar'
import { BabySwitcherSheet } from '@/components/babies/BabySwitcherSheet'
import { NoBabyEmptyView } from '@/components/babies/NoBabyEmptyView'
import { QButton } from '@/components/buttons/QButton'

export const title = 'Babies'

const born = { birthday: '2026-09-01' }
/**
 * The ids serve as React keys and mark the selection, so they must differ.
 */
const babies = [
  { ...born, id: 1, name: 'Lily', gender: 2 },
  { ...born, id: 2, name: 'Maximilian-Alexander von Hohenstein', gender: 1 },
]

export function Sample() {
  const [isOpen, setOpen] = useState(false)
  // The sheet's choice is merged over the earlier baby: a field that it lacks, such as `birthday`,
  // keeps its old value.
  const [selected, setSelected] = useState(babies[0])
  return (
    <View style={{ gap: 16 }}>
      <View style={{ flexDirection: 'row', alignItems: 'center', gap: 12 }}>
        {babies.map((baby) => (
          <BabyAvatar key={baby.id} baby={baby} />
        ))}
        <BabyAvatar baby={selected} size={72} />
      </View>
      <QButton text="BabySwitcherSheet" onPress={() => setOpen(true)} />
      <AiAnalysisCard loading />
      <AiAnalysisCard loading={false} content={selected.name} />
      <AiAnalysisCard loading={false} />
      <NoBabyEmptyView onAddBaby={() => {}} />
      <BabySwitcherSheet
        visible={isOpen}
        babies={babies}
        selectedId={selected.id}
        onSelect={(baby) => setSelected({ ...selected, ...baby })}
        onClose={() => setOpen(false)}
        onAddBaby={() => {}}
        onEditBaby={() => setOpen(false)}
      />
    </View>
  )
}
