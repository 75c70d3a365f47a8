/*
 * Builds the screen of one kind of appliance from a description of its steps, choices, action and
 * switches. The component made by `appliancePanel` takes the members from the screen props on each
 * render, picks out the connected ones and derives its controls from the data they report. It
 * holds no values in state: a tap sends a command through `callService`, and a control shows
 * another value once the props bring other data. `Hero` sums up the same members as a picture, a
 * figure and a line of text, and `common` merges differing texts of a group into a range.
 */
import { CONNECTED, membersOf, type Values } from '../members.ts'
import { light } from '../menu/look.ts'
import { MenuButton } from '../menu/MenuButton.tsx'
import { type PanelProps, SafeArea, Screen } from '../names.ts'
import { Button, colours, Sign, StepRow, SwitchRow } from './parts.tsx'
import { type TextKey, type Translate, textsIn } from './texts.ts'

const { Image, ScrollView, StyleSheet, Text, useWindowDimensions, View } = Screen

/** What one kind of appliance shows and lets people change. */
export interface ApplianceLook {
  /** The large figure and the line under it, while it is on. */
  now: (data: Values, t: Translate) => { figure: string; state: string }
  /**
   * `name` is both the key read from the reported data and the key sent in the command. `min` and
   * `max` bound what is sent, not what is shown.
   */
  steps?: { name: string; label: TextKey; min: number; max: number; step: number; unit: string }[]
  /**
   * An option's position is its value: the third one sends 2 and is selected when 2 is reported.
   * Reordering the options changes the commands.
   */
  choices?: { name: string; options: TextKey[] }
  /**
   * Called on each render, also with an empty object while nothing is connected, so it has to cope
   * with absent values.
   */
  action?: (data: Values, t: Translate) => { label: string; values: Values }
  /** Besides the one for its power. */
  switches: [name: string, label: TextKey][]
}

/** What all say, in one; the lowest and the highest where they differ. */
const common = (told: string[]) => {
  // Sorts by the number at the start of each text, so "98°" comes before "100°"; plain string
  // order would reverse them.
  const sorted = [...new Set(told)].sort((a, b) => Number.parseFloat(a) - Number.parseFloat(b))
  // "40°", "37°" and "42°" become "37°–42°"; a single text stays as it is. No texts give an empty
  // string, which `Hero` takes as a sign to leave the figure out.
  return sorted.length > 1 ? `${sorted[0]}–${sorted.at(-1)}` : (sorted[0] ?? '')
}

/** The panel of an appliance that heats, pours or cleans, or of a group of them. */
export const appliancePanel = (look: ApplianceLook) =>
  function AppliancePanel({ screenProps }: PanelProps) {
    const { callService, canCtrl, device, localeLanguage, templateComponents } = screenProps
    const { DeviceCapacityModal } = templateComponents
    // The top inset pads the whole page, the bottom one the scrolled content, so the last card can
    // be scrolled clear of the screen's edge.
    const { top, bottom } = SafeArea.useSafeAreaInsets()
    const t = textsIn(localeLanguage)
    const members = membersOf(screenProps)
    const reached = members.filter(({ reach }) => reach === CONNECTED)
    // One connected member is enough to enable the controls of a group.
    const may = canCtrl && reached.length > 0
    const send = (values: Values) => callService('sendCmd', values)
    // True as soon as one connected member matches, so a mixed group shows a switch as on. The
    // comparison is strict: a reported "1" doesn't match the option with value 1.
    const has = (name: string, value: unknown = true) => reached.some(({ data }) => data[name] === value)
    // Takes the data of a member whose water is running, if there is one, so that the button
    // follows it rather than an idle first member. Otherwise the first connected member decides.
    const action = look.action?.((reached.find(({ data }) => data.water_output) ?? reached[0])?.data ?? {}, t)
    // Serves as a callback of `map`: the third argument is the mapped array itself, whose length
    // tells which row is the last of its card. This works for the lone power row as well as for
    // the list of switches.
    const row = ([name, label]: [string, TextKey], i: number, { length }: unknown[]) => (
      <SwitchRow
        key={name}
        isLast={i === length - 1}
        kit={templateComponents}
        label={t(label)}
        disabled={!may}
        value={has(name)}
        onValueChange={(on) => send({ [name]: on })}
      />
    )
    return (
      <View style={[styles.page, { paddingTop: top }]}>
        <View style={styles.header}>
          <Button label={t('back')} onPress={() => callService('back')} style={styles.back}>
            <Sign path="M15 5l-7 7 7 7" colour={colours.ink} />
          </Button>
          <Text numberOfLines={1} style={styles.name}>
            {device?.name}
          </Text>
          <MenuButton screenProps={screenProps} look={light} />
        </View>
        <View style={{ flex: 1 }}>
          <ScrollView contentContainerStyle={[styles.body, { paddingBottom: bottom + 24 }]}>
            <Hero look={look} members={members} screenProps={screenProps} t={t} />
            <View style={styles.card}>{([['switch', 'power']] as [string, TextKey][]).map(row)}</View>
            {look.steps?.map(({ name, label, min, max, step, unit }) => {
              // With nobody connected, the values come from the data at hand for all members.
              // `flatMap` drops the empty arrays that stand in for absent values but keeps a
              // reported 0.
              const values = (reached.length ? reached : members).flatMap(({ data }) => data[name] ?? [])
              // An appliance that has told nothing yet begins with the least.
              const [lowest, highest] = values.length
                ? [Math.min(...values), Math.max(...values)]
                : [min, min - step]
              // A group at 38 and 41 with a step of 1 gets 37 for less and 42 for more, one value
              // for all. If nothing is reported, `highest` is one step below `min`: with 35 as the
              // least, more sends 34 + 1 = 35, and less stays disabled. The clamp matters when a
              // step doesn't fit: 98 + 5 becomes 100 if that is the maximum.
              const change = (to: number) => send({ [name]: Math.min(max, Math.max(min, to)) })
              return (
                <StepRow
                  key={name}
                  label={t(label)}
                  value={values.length ? `${common(values.map(String))}${unit}` : '–'}
                  onLess={may && lowest > min ? () => change(lowest - step) : undefined}
                  onMore={may && highest < max ? () => change(highest + step) : undefined}
                  t={t}
                />
              )
            })}
            {look.choices && (
              <View style={[styles.card, styles.row]}>
                {look.choices.options.map((option, value) => {
                  // While no connected appliance is on, no option is highlighted, even if its
                  // value is still reported. Pressing one sends the power along with it, so it
                  // also works from off.
                  const selected = has('switch') && has(look.choices!.name, value)
                  return (
                    <Button
                      key={option}
                      label={t(option)}
                      disabled={!may}
                      onPress={() => send({ switch: true, [look.choices!.name]: value })}
                      style={[styles.choice, selected && { backgroundColor: colours.pale }]}
                    >
                      <Text style={[styles.option, selected && { color: colours.deep }]}>{t(option)}</Text>
                    </Button>
                  )
                })}
              </View>
            )}
            {action && (
              <Button
                label={action.label}
                disabled={!may}
                onPress={() => send(action.values)}
                style={styles.action}
              >
                <Text style={styles.actionText}>{action.label}</Text>
              </Button>
            )}
            <View style={styles.card}>{look.switches.map(row)}</View>
          </ScrollView>
          {device && <DeviceCapacityModal device={device} />}
        </View>
      </View>
    )
  }

interface HeroProps extends PanelProps {
  look: ApplianceLook
  members: ReturnType<typeof membersOf>
  t: Translate
}

/** What one look must tell. */
function Hero({ look, members, screenProps, t }: HeroProps) {
  const { callService, canCtrl, device, templateComponents } = screenProps
  const { TextWithFamily } = templateComponents
  // The appliance's switch and what it is used for most stay in sight on a small phone.
  const isSmall = useWindowDimensions().height < 700
  // Goes with the smaller minimum height of the block below: 110 in 220, or 150 in 280.
  const size = isSmall ? 110 : 150
  // A demo may not ask for it.
  const [product] = device?.isVirtual
    ? []
    : (callService('getProductsBaseConfig', [device?.productKey]) as any[])
  const reached = members.filter(({ reach }) => reach === CONNECTED)
  // `look.now` sees only data of appliances that are on, so it needs no text for "off".
  const told = reached.filter(({ data }) => data.switch === true).map(({ data }) => look.now(data, t))
  // Empty figures are dropped before the merge: "40°", "" and "45°" give "40°–45°".
  const figure = common(told.flatMap((entry) => entry.figure || []))
  // Two members that are both heating give the word once; different states are joined with a dot.
  const states = [...new Set(told.map(({ state }) => state))]
  const isAway = !reached.length
  // A reported `false` counts as known; only `undefined` means that nothing has come yet.
  const isKnown = reached.some(({ data }) => data.switch !== undefined)
  // A reach above zero that isn't `CONNECTED` counts as a connection in progress, but only while
  // no member is connected.
  const isComing = isAway && members.some(({ reach }) => reach > 0)
  // Shown when no member that is on supplies a state. `isComing` has to be tested first, as
  // `isAway` is true then as well. A connected appliance gives 'isOff' once it has reported its
  // switch, and 'connected' before that.
  const otherwise = isComing ? 'connecting' : isAway ? 'away' : isKnown ? 'isOff' : 'connected'
  return (
    <View style={[styles.hero, { minHeight: isSmall ? 220 : 280 }]}>
      <Image
        source={{ uri: isAway ? product?.offlineIcon : product?.icon }}
        style={{ width: size, height: size, opacity: isAway ? 0.5 : 1 }}
      />
      {!!figure && (
        <TextWithFamily fontFamily="MLT" style={styles.figure}>
          {figure}
        </TextWithFamily>
      )}
      <Text style={styles.state}>{states.join(' · ') || t(otherwise)}</Text>
      {reached.some(({ isFaulty }) => isFaulty) && <Text style={styles.alarm}>{t('faulty')}</Text>}
      {isAway && !isComing && <Text style={styles.soft}>{t('awayTip')}</Text>}
      {members.length > 1 && (
        <Text style={styles.soft}>{t('reached', { all: members.length, reached: reached.length })}</Text>
      )}
      {!canCtrl && <Text style={styles.soft}>{t('viewOnly')}</Text>}
    </View>
  )
}

/**
 * The `minHeight` of `hero` is overridden by the inline one, which comes later in the style array.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colours.ground },
  header: { height: 52, flexDirection: 'row', alignItems: 'center' },
  back: { width: 52, height: 52, alignItems: 'center', justifyContent: 'center' },
  name: { flex: 1, minWidth: 0, textAlign: 'center', fontSize: 17, fontWeight: '600', color: colours.ink },
  body: { paddingHorizontal: 20, paddingVertical: 16, gap: 12 },
  hero: { minHeight: 280, alignItems: 'center', justifyContent: 'center' },
  figure: { fontSize: 64, lineHeight: 76, color: colours.ink },
  state: { fontSize: 18, lineHeight: 26, textAlign: 'center', color: colours.ink },
  soft: { marginTop: 4, fontSize: 14, lineHeight: 20, textAlign: 'center', color: colours.soft },
  alarm: { marginTop: 4, fontSize: 16, lineHeight: 22, textAlign: 'center', color: colours.alarm },
  card: { borderRadius: 20, backgroundColor: '#fff', overflow: 'hidden' },
  row: { flexDirection: 'row', alignItems: 'center', padding: 12, gap: 8 },
  option: { fontSize: 16, color: colours.ink },
  choice: { flex: 1, height: 44, borderRadius: 22, alignItems: 'center', justifyContent: 'center' },
  action: {
    height: 56,
    borderRadius: 28,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colours.tint,
  },
  actionText: { fontSize: 18, fontWeight: '600', color: colours.onTint },
})
