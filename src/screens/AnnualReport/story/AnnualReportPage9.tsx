import { View } from 'react-native'
import { Moving } from './Moving'
import { button, figure, ground, line } from './motions'
import { type ContentProps, storyPage } from './storyPage'
import { BROWN, counted, Figure, momentOf, Sentence, Words } from './texts'

const brown = { color: BROWN }

function Day({ of }: { of?: string }) {
  const { month, day } = momentOf(of)
  const unit = { fontSize: 32, lineHeight: undefined }
  return (
    <Sentence>
      <Figure size={40} style={brown}>{`${month}`}</Figure>
      <Words style={unit}> 月 </Words>
      <Figure size={40} style={brown}>{`${day}`}</Figure>
      <Words style={unit}> 日</Words>
    </Sentence>
  )
}

/** The days with the largest amount of milk at once and with the most pumpings. */
export default storyPage({
  next: 'AnnualReportPage10',
  top: 140,
  settleEvery: 35,
  steps: [
    [0, { ground }],
    [250, { volumeDay: line, record: line }],
    [300, { volume: figure(280) }],
    [350, { countDay: line, row: line }],
    [300, { count: figure(280) }],
    [350, { back: button }],
  ],
  Content: ({ report }: ContentProps) => (
    <>
      <View style={{ gap: 10, alignItems: 'flex-end' }}>
        <Moving name="volumeDay">
          <Day of={report?.milkVolumeMaxDate} />
        </Moving>
        <Moving name="record">
          <Words>你创造了年度单次最高奶量记录</Words>
        </Moving>
        <Moving name="volume">
          <Sentence>
            <Figure style={brown}>{counted(report?.milkVolumeMax)}</Figure>
            <Words> mL</Words>
          </Sentence>
        </Moving>
      </View>
      <View style={{ gap: 10, marginTop: 80 }}>
        <Moving name="countDay">
          <Day of={report?.milkCountMaxDate} />
        </Moving>
        <Moving name="row">
          <Sentence>
            <Words>你完成了单日 </Words>
            <Moving name="count">
              <Figure style={brown}>{counted(report?.milkCountMax)}</Figure>
            </Moving>
            <Words> 次吸乳</Words>
          </Sentence>
          <Words>这是2025年最高频吸乳的一天</Words>
        </Moving>
      </View>
    </>
  ),
})
