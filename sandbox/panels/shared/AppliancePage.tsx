import { CONNECTED, membersOf, type Values } from '../members.ts'
import { Action, Choice, useJustChanged } from '../parts/Button.tsx'
import { usePanel } from '../parts/context.ts'
import { Connection, Page } from '../parts/Page.tsx'
import { Card, type Range, Row, StepRow, SwitchRow } from '../parts/rows.tsx'
import { Screen } from '../published.ts'
import { type TextKey, type Translate, textsIn } from './texts.ts'

const { Image, ScrollView, StyleSheet, Text, useWindowDimensions, View } = Screen

/** The page's large button: its label, and the command that it sends. */
export interface MainAction {
  label: string
  values: Values
}

/** What one kind of appliance shows and lets people change. */
export interface ApplianceLook {
  /** The product's picture for demos, which can't ask the app for it. */
  picture?: string
  /** The large figure and the line under it, while it is on. */
  now: (data: Values, t: Translate) => { figure: string; state: string }
  steps?: { name: string; label: TextKey; range: Range }[]
  choices?: { name: string; options: TextKey[] }
  /** `states` has the data of each appliance that is connected. */
  action?: (states: Values[], t: Translate) => MainAction
  /** All switches but the one for the power. */
  switches: [name: string, label: TextKey][]
}

/** The texts of a group's appliances in one: the lowest and the highest where they differ. */
const common = (texts: string[]) => {
  const sorted = [...new Set(texts)].sort((a, b) => Number.parseFloat(a) - Number.parseFloat(b))
  return sorted.length > 1 ? `${sorted[0]}–${sorted.at(-1)}` : (sorted[0] ?? '')
}

interface PowerProps {
  /** As last reported. */
  isOn?: boolean
  /** Whether the appliance has reported its state since it was connected. */
  isKnown: boolean
  disabled: boolean
}

/**
 * The power switch. Until the appliance has reported its state, it only turns it off; a button for that takes its place
 * if it shows "off".
 */
export function Power({ isOn, isKnown, disabled }: PowerProps) {
  const { callService, localeLanguage, look } = usePanel()
  const t = textsIn(localeLanguage)
  const turn = (on: boolean) => callService('sendCmd', { switch: on && isKnown })
  const needsButton = !isKnown && !isOn && !disabled
  // At a return to the app, the state comes within a moment: the switch stays until then. And a tap on the button must
  // not hit the switch that has just taken its place.
  const hasJustChanged = useJustChanged(String(needsButton))
  return needsButton && !hasJustChanged ? (
    <Row label={t('turnOff')} colour={look.text} onPress={() => turn(false)} />
  ) : (
    <View pointerEvents={hasJustChanged ? 'none' : 'auto'} style={!isKnown && !disabled && styles.old}>
      <SwitchRow label={t('power')} disabled={disabled} value={isOn} onValueChange={turn} />
    </View>
  )
}

/** An appliance that heats, pours or cleans, or a group of them. */
export const appliancePage = (look: ApplianceLook) =>
  function AppliancePage() {
    const panel = usePanel()
    const { callService, canCtrl, localeLanguage } = panel
    const t = textsIn(localeLanguage)
    const members = membersOf(panel)
    const reached = members.filter(({ reach }) => reach === CONNECTED)
    const disabled = !canCtrl || !reached.length
    const send = (values: Values) => callService('sendCmd', values)
    const states = reached.map(({ data }) => data)
    const isKnown = reached.length > 0 && states.every((data) => data.switch !== undefined)
    const isLocked = disabled || !isKnown
    const shown = (reached.length ? reached : members).map((member) => member.shown)
    /** True if it is on for one of them; undefined if one has never reported it. */
    const isOn = (name: string) =>
      shown.every((data) => data[name] !== undefined) ? shown.some((data) => data[name] === true) : undefined
    const action = look.action?.(states, t)
    return (
      <Page>
        <View style={{ flex: 1 }}>
          <ScrollView contentContainerStyle={styles.body}>
            <Hero look={look} members={members} t={t} />
            <Card>
              <Power isOn={isOn('switch')} isKnown={isKnown} disabled={disabled} />
            </Card>
            {look.steps?.map(({ name, label, range }) => (
              <StepRow
                key={name}
                label={t(label)}
                values={shown.flatMap((data) => data[name] ?? [])}
                range={range}
                disabled={isLocked}
                onChange={(value) => send({ [name]: value })}
              />
            ))}
            {look.choices && (
              <Card>
                <View style={styles.choices}>
                  {look.choices.options.map((option, value) => {
                    const runs = (data: Values) => data.switch === true && data[look.choices!.name] === value
                    return (
                      <Choice
                        key={option}
                        label={t(option)}
                        disabled={isLocked}
                        selected={shown.some(runs)}
                        // The command would restart a programme that is running.
                        onPress={() =>
                          !states.every(runs) && send({ switch: true, [look.choices!.name]: value })
                        }
                      />
                    )
                  })}
                </View>
              </Card>
            )}
            {action && (
              <Action label={action.label} disabled={disabled} onPress={() => send(action.values)} />
            )}
            <Card>
              {look.switches.map(([name, label]) => (
                <SwitchRow
                  key={name}
                  label={t(label)}
                  disabled={isLocked}
                  value={isOn(name)}
                  onValueChange={(on) => send({ [name]: on })}
                />
              ))}
            </Card>
          </ScrollView>
          <Connection />
        </View>
      </Page>
    )
  }

interface HeroProps {
  look: ApplianceLook
  members: ReturnType<typeof membersOf>
  t: Translate
}

/** The appliance's picture, its main figure and its state. */
function Hero({ look, members, t }: HeroProps) {
  const { callService, canCtrl, device, look: colours, templateComponents } = usePanel()
  const { TextWithFamily } = templateComponents
  // Smaller on a small phone, so that the power switch and the main settings stay in sight.
  const isSmall = useWindowDimensions().height < 700
  const size = isSmall ? 110 : 150
  const [product] = device?.isVirtual
    ? [{ icon: look.picture }]
    : callService('getProductsBaseConfig', [device?.productKey])
  const reached = members.filter(({ reach }) => reach === CONNECTED)
  const entries = reached.filter(({ shown }) => shown.switch === true).map(({ shown }) => look.now(shown, t))
  const figure = common(entries.flatMap((entry) => entry.figure || []))
  const states = [...new Set(entries.map(({ state }) => state))]
  const isAway = !reached.length
  const isKnown = reached.some(({ shown }) => shown.switch !== undefined)
  const old = reached.some(({ data }) => data.switch === undefined) && styles.old
  const isComing = isAway && members.some(({ reach }) => reach > 0)
  const otherwise = isComing ? 'connecting' : isAway ? 'away' : isKnown ? 'isOff' : 'loading'
  const soft = [styles.soft, { color: colours.soft }]
  return (
    <View style={[styles.hero, { minHeight: isSmall ? 220 : 280 }]}>
      <Image
        source={{ uri: isAway ? product?.offlineIcon : product?.icon }}
        style={{ width: size, height: size, opacity: isAway ? 0.5 : 1 }}
      />
      {!!figure && (
        <TextWithFamily fontFamily="MLT" style={[styles.figure, { color: colours.text }, old]}>
          {figure}
        </TextWithFamily>
      )}
      <Text style={[styles.state, { color: colours.text }, old]}>{states.join(' · ') || t(otherwise)}</Text>
      {reached.some(({ isFaulty }) => isFaulty) && (
        <Text style={[styles.state, { color: colours.alarm }]}>{t('faulty')}</Text>
      )}
      {isAway && !isComing && (
        <Text style={soft}>{t(callService('isProductSupportBle') ? 'comeNear' : 'awayTip')}</Text>
      )}
      {members.length > 1 && (
        <Text style={soft}>{t('reached', { all: members.length, reached: reached.length })}</Text>
      )}
      {!canCtrl && <Text style={soft}>{t('viewOnly')}</Text>}
    </View>
  )
}

const styles = StyleSheet.create({
  body: { paddingHorizontal: 20, paddingVertical: 16, gap: 12 },
  hero: { alignItems: 'center', justifyContent: 'center' },
  figure: { fontSize: 64, lineHeight: 76 },
  state: { fontSize: 18, lineHeight: 26, textAlign: 'center' },
  soft: { marginTop: 4, fontSize: 14, lineHeight: 20, textAlign: 'center' },
  /** Pales values that may be outdated. */
  old: { opacity: 0.4 },
  choices: { flexDirection: 'row', padding: 8, gap: 8 },
})
