import type { ReactNode } from 'react'
import { type PanelProps, SafeArea, Screen, Svg } from '../names.ts'
import { type TextKey, type Translate, textsIn } from './texts.ts'

const { Image, Pressable, ScrollView, StyleSheet, Text, View } = Screen

export type Values = Record<string, any>

/** What one kind of appliance shows and lets people change. */
export interface ApplianceLook {
  /** The large figure and the line under it, while it is on. */
  now: (data: Values, t: Translate) => { figure: string; state: string }
  steps?: { name: string; label: TextKey; min: number; max: number; step: number; unit: string }[]
  choices?: { name: string; options: TextKey[] }
  action?: (data: Values, t: Translate) => { label: string; values: Values }
  switches: [name: string, label: TextKey][]
}

const colours = {
  ground: '#F7F4F2',
  ink: '#54565A',
  soft: '#8D8782',
  tint: '#F08A57',
  pale: '#FFF1E6',
  line: '#F0EAE5',
}
const CONNECTED = 4

const Sign = ({ path, colour }: { path: string; colour: string }) => (
  <Svg.Svg width={24} height={24} viewBox="0 0 24 24">
    <Svg.Path
      d={path}
      fill="none"
      stroke={colour}
      strokeWidth={2}
      strokeLinecap="round"
      strokeLinejoin="round"
    />
  </Svg.Svg>
)

interface ButtonProps {
  label: string
  onPress: () => void
  disabled?: boolean
  style: object
  children: ReactNode
}

const Button = ({ label, style, ...props }: ButtonProps) => (
  <Pressable
    accessibilityRole="button"
    accessibilityLabel={label}
    {...props}
    style={({ pressed }) => [style, { opacity: props.disabled ? 0.4 : pressed ? 0.7 : 1 }]}
  />
)

/** The panel of an appliance that heats, pours or cleans. */
export const appliancePanel = (look: ApplianceLook) =>
  function AppliancePanel({ screenProps }: PanelProps) {
    const { callService, canCtrl, device, deviceData, localeLanguage, templateComponents } = screenProps
    const { DeviceCapacityModal, ListItem, Switch, TextWithFamily } = templateComponents
    const { top, bottom } = SafeArea.useSafeAreaInsets()
    const t = textsIn(localeLanguage)
    const data: Values = ('data' in deviceData && deviceData.data) || {}
    const isReached = [device?.bleCapacity, device?.wifiCapacity].some((way) => way?.state === CONNECTED)
    const isOn = isReached && data.switch === true
    const may = canCtrl && isReached
    const send = (values: Values) => callService('sendCmd', values)
    const [product] = callService('getProductsBaseConfig', [device?.productKey]) as any[]
    const { figure, state } = isOn
      ? look.now(data, t)
      : { figure: '', state: t(isReached ? 'isOff' : 'away') }
    const action = look.action?.(data, t)
    return (
      <View style={[styles.page, { paddingTop: top }]}>
        <View style={styles.header}>
          <Button label={t('back')} onPress={() => callService('back')} style={styles.back}>
            <Sign path="M15 5l-7 7 7 7" colour={colours.ink} />
          </Button>
          <Text numberOfLines={1} style={styles.name}>
            {device?.name}
          </Text>
          <View style={styles.back} />
        </View>
        <View style={{ flex: 1 }}>
          <ScrollView contentContainerStyle={[styles.body, { paddingBottom: bottom + 24 }]}>
            <View style={styles.hero}>
              <Image
                source={{ uri: isOn ? product?.icon : product?.offlineIcon }}
                style={{ width: 150, height: 150 }}
              />
              {!!figure && (
                <TextWithFamily fontFamily="MLT" style={styles.figure}>
                  {figure}
                </TextWithFamily>
              )}
              <Text style={styles.state}>{state}</Text>
              {!canCtrl && <Text style={styles.soft}>{t('viewOnly')}</Text>}
            </View>
            {look.steps?.map(({ name, label, min, max, step, unit }) => {
              const value = Number(data[name]) || min
              const change = (to: number) => send({ [name]: Math.min(max, Math.max(min, to)) })
              return (
                <View key={name} style={[styles.card, styles.row]}>
                  <Text style={styles.label}>{t(label)}</Text>
                  <Button
                    label={`${t(label)}: ${t('less')}`}
                    disabled={!may || value <= min}
                    onPress={() => change(value - step)}
                    style={styles.round}
                  >
                    <Sign path="M6 12h12" colour={colours.tint} />
                  </Button>
                  <Text style={styles.value}>{`${value}${unit}`}</Text>
                  <Button
                    label={`${t(label)}: ${t('more')}`}
                    disabled={!may || value >= max}
                    onPress={() => change(value + step)}
                    style={styles.round}
                  >
                    <Sign path="M6 12h12M12 6v12" colour={colours.tint} />
                  </Button>
                </View>
              )
            })}
            {look.choices && (
              <View style={[styles.card, styles.row]}>
                {look.choices.options.map((option, value) => {
                  const selected = isOn && data[look.choices!.name] === value
                  return (
                    <Button
                      key={option}
                      label={t(option)}
                      disabled={!may}
                      onPress={() => send({ switch: true, [look.choices!.name]: value })}
                      style={[styles.choice, selected && { backgroundColor: colours.pale }]}
                    >
                      <Text style={[styles.option, selected && { color: colours.tint }]}>{t(option)}</Text>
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
            <View style={styles.card}>
              {look.switches.map(([name, label], i) => (
                <ListItem
                  key={name}
                  noBorderBottom={i === look.switches.length - 1}
                  extra={
                    <Switch
                      accessibilityLabel={t(label)}
                      disabled={!may}
                      value={isReached && data[name] === true}
                      onValueChange={(on: boolean) => send({ [name]: on })}
                    />
                  }
                >
                  {t(label)}
                </ListItem>
              ))}
            </View>
          </ScrollView>
          {device && <DeviceCapacityModal device={device} />}
        </View>
      </View>
    )
  }

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colours.ground },
  header: { height: 52, flexDirection: 'row', alignItems: 'center' },
  back: { width: 52, height: 52, alignItems: 'center', justifyContent: 'center' },
  name: { flex: 1, minWidth: 0, textAlign: 'center', fontSize: 17, fontWeight: '600', color: colours.ink },
  body: { padding: 16, gap: 12 },
  hero: { minHeight: 280, alignItems: 'center', justifyContent: 'center' },
  figure: { fontSize: 64, lineHeight: 76, color: colours.ink },
  state: { fontSize: 18, lineHeight: 26, color: colours.ink },
  soft: { marginTop: 4, fontSize: 14, color: colours.soft },
  card: { borderRadius: 20, backgroundColor: '#fff', overflow: 'hidden' },
  row: { flexDirection: 'row', alignItems: 'center', padding: 12, gap: 8 },
  label: { flex: 1, paddingHorizontal: 8, textAlign: 'left', fontSize: 16, color: colours.ink },
  option: { fontSize: 16, color: colours.ink },
  value: { minWidth: 64, textAlign: 'center', fontSize: 18, fontWeight: '600', color: colours.ink },
  round: {
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colours.pale,
  },
  choice: { flex: 1, height: 44, borderRadius: 22, alignItems: 'center', justifyContent: 'center' },
  action: {
    height: 56,
    borderRadius: 28,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colours.tint,
  },
  actionText: { fontSize: 18, fontWeight: '600', color: '#fff' },
})
