import { React, Screen } from '../../names.ts'
import { heaterTasks, switched, TEMPERATURE } from '../heaterTasks.ts'
import { Button, colours, StepRow } from '../parts.tsx'
import { i18n, textsIn } from '../texts.ts'

const { StyleSheet, Text, View } = Screen

const BOTH = ['condition', 'result']
const AMOUNT = { min: 30, max: 500, step: 10, unit: ' ml' }

interface EditorProps {
  deviceData: { data: Record<string, any> }
  onChange: (attrs: object) => void
  onPreview: () => void
  localeLanguage: string
}

/** How warm the water is to be, and how much of it; the maker can show it at once. */
function WaterEditor({ deviceData, onChange, onPreview, localeLanguage }: EditorProps) {
  const t = textsIn(localeLanguage)
  const { temp_set = 45, wateryield = 120 } = deviceData.data
  const [values, setValues] = React.useState({ switch: true, temp_set, wateryield })
  React.useEffect(() => onChange(values), [values])
  const step = (name: 'temp_set' | 'wateryield', { min, max, step }: typeof AMOUNT) => {
    const value = Number(values[name])
    const change = (to: number) => () => setValues({ ...values, [name]: Math.min(max, Math.max(min, to)) })
    return {
      onLess: value > min ? change(value - step) : undefined,
      onMore: value < max ? change(value + step) : undefined,
      t,
    }
  }
  return (
    <View style={styles.page}>
      <StepRow label={t('target')} value={`${values.temp_set}°`} {...step('temp_set', TEMPERATURE)} />
      <StepRow label={t('amount')} value={`${values.wateryield} ml`} {...step('wateryield', AMOUNT)} />
      <Button label={t('tryNow')} onPress={onPreview} style={styles.button}>
        <Text style={styles.text}>{t('tryNow')}</Text>
      </Button>
    </View>
  )
}

const waterKinds = {
  name: 'water',
  attr: 'pattern',
  dataType: 'Enumeration',
  options: [
    { value: 'tap_water', label: 'tapWater' },
    { value: 'pure_water', label: 'pureWater' },
  ],
}

const onOrOff = (name: string, attr: string) => ({
  name,
  attr,
  dataType: 'Enumeration',
  defaultValue: false,
  options: [
    { value: true, label: 'on' },
    { value: false, label: 'off' },
  ],
})

const bottle = (id: number, name: string) => ({ id, name, attrs: { temp_set: 45, wateryield: id } })

/** What a formula maker does in scenes and reports to them. The names are keys of its texts. */
const getSceneTaskTypes = () => [
  {
    name: 'warmWater',
    attr: 'temp_set',
    support: ['result'],
    showSaveBtn: true,
    render: (given: EditorProps) => <WaterEditor {...given} />,
  },
  ...heaterTasks,
  switched('boiling', 'boiling', true, 'result'),
  switched('night', 'night_mode', true, 'result'),
  { ...waterKinds, support: BOTH },
  {
    name: 'bottleSize',
    attr: 'wateryield',
    dataType: 'Option',
    support: BOTH,
    hasPower: true,
    options: [bottle(90, 'smallBottle'), bottle(150, 'mediumBottle'), bottle(240, 'largeBottle')],
  },
  {
    name: 'allTogether',
    dataType: 'Multiple',
    defaultAttrs: { switch: true },
    children: [
      { name: 'target', attr: 'temp_set', dataType: 'Number', defaultValue: 45, ...TEMPERATURE },
      { name: 'amount', attr: 'wateryield', dataType: 'Number', defaultValue: 120, ...AMOUNT },
      { ...waterKinds, defaultValue: 'tap_water' },
      {
        name: 'atNight',
        dataType: 'Multiple',
        hideConfirmBtn: true,
        children: [onOrOff('mute', 'mute'), onOrOff('night', 'night_mode')],
      },
    ],
  },
  { type: 'alert', name: 'poured', attr: 'output_process', value: '2', support: ['condition'] },
  { type: 'fault', name: 'hasFault', attr: 'fault', support: ['condition'] },
]

export const forScenes = { getSceneTaskTypes, i18n }

const styles = StyleSheet.create({
  page: { padding: 16, gap: 12 },
  button: {
    height: 56,
    borderRadius: 28,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colours.tint,
  },
  text: { fontSize: 18, fontWeight: '600', color: colours.onTint },
})
