/*
 * Describes what a scene can check or set on the maker, as a list of plain entries. Entries share
 * the data points they write: temperature and amount appear in the water editor, the bottle sizes
 * and the combined action. Most are pure data, but the first renders its own editor, which keeps
 * both values in state and hands them out through `onChange`. `forScenes` passes the list's
 * builder on together with the texts, since names and labels are text keys.
 */
import { Action } from '../../parts/Button.tsx'
import { PanelContext } from '../../parts/context.ts'
import { dark, light } from '../../parts/look.ts'
import { StepRow } from '../../parts/rows.tsx'
import { React, Screen } from '../../published.ts'
import { DEGREES, heaterTasks, switchTask } from '../heaterTasks.ts'
import { AMOUNT, TEMPERATURE } from '../ranges.ts'
import { i18n, textsIn } from '../texts.ts'

/**
 * For entries that can be checked in a scene as well as set by it.
 */
const BOTH = ['condition', 'result']

interface EditorProps {
  deviceData: { data: Record<string, any> }
  onChange: (attrs: object) => void
  onPreview: () => void
  localeLanguage: string
  theme: { appTheme: string }
}

/** Sets the temperature and amount of water in a scene, with a button that tries it on the maker. */
function WaterEditor({ deviceData, onChange, onPreview, localeLanguage, theme }: EditorProps) {
  const t = textsIn(localeLanguage)
  // The defaults apply where a value is undefined, as in a new action: empty data gives 45° and
  // 120 ml. They only seed the state below, so a later change of `deviceData` doesn't move the
  // rows.
  const { temp_set = 45, wateryield = 120 } = deviceData.data
  const [values, setValues] = React.useState({ switch: true, temp_set, wateryield })
  // Runs after the first render too, so the values shown are reported even if nobody touches a
  // row. Both values and `switch: true` go out each time, never just the changed one.
  React.useEffect(() => onChange(values), [values])
  return (
    <PanelContext.Provider value={{ localeLanguage, look: theme.appTheme === 'dark' ? dark : light }}>
      <Screen.View style={{ padding: 16, gap: 12 }}>
        <StepRow
          label={t('target')}
          values={[Number(values.temp_set)]}
          range={TEMPERATURE}
          onChange={(value) => setValues({ ...values, temp_set: value })}
        />
        <StepRow
          label={t('amount')}
          values={[Number(values.wateryield)]}
          range={AMOUNT}
          onChange={(value) => setValues({ ...values, wateryield: value })}
        />
        <Action label={t('tryNow')} onPress={onPreview} />
      </Screen.View>
    </PanelContext.Provider>
  )
}

/**
 * Spread into two entries below: one of its own, and a part of the combined action, which adds a
 * default.
 */
const waterKinds = {
  name: 'water',
  attr: 'pattern',
  dataType: 'Enumeration',
  options: [
    { value: 'tap_water', label: 'tapWater' },
    { value: 'pure_water', label: 'pureWater' },
  ],
}

/**
 * The values are real booleans, unlike the strings of `waterKinds`, and `false` makes "off" the
 * preset.
 */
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

/**
 * The id doubles as the amount in ml: `bottle(150, 'mediumBottle')` sets 150 ml at 45°. Two
 * bottles of one size would therefore share an id.
 */
const bottle = (id: number, name: string) => ({ id, name, attrs: { temp_set: 45, wateryield: id } })

/** A formula maker's conditions and actions in scenes. The names are keys of its texts. */
const getSceneTaskTypes = () => [
  {
    name: 'warmWater',
    attr: 'temp_set',
    support: ['result'],
    showSaveBtn: true,
    render: (given: EditorProps) => <WaterEditor {...given} />,
  },
  ...heaterTasks,
  switchTask('boiling', 'boiling', true, 'result'),
  switchTask('night', 'night_mode', true, 'result'),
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
      { name: 'target', attr: 'temp_set', dataType: 'Number', defaultValue: 45, ...DEGREES },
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
