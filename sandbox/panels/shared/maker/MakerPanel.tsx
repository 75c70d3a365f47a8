/*
 * Shows the whole screen of one formula maker, with a header, two tabs and a button that starts or
 * stops pouring, and leaves groups to their own panel. The first member's state and the records
 * are fetched here and passed down as props, together with the translator. The button, the
 * steppers and the menu send commands, and the screen follows once the state comes back changed.
 * When a bottle has been seen to fill, it is added to the records from here, whichever tab is
 * open.
 */
import { CONNECTED, membersOf } from '../../members.ts'
import { light } from '../../menu/look.ts'
import { MenuButton } from '../../menu/MenuButton.tsx'
import { type PanelProps, React, SafeArea, Screen } from '../../names.ts'
import { makerPanel as GroupPanel } from '../heaters.ts'
import { Button, colours, Sign } from '../parts.tsx'
import { type TextKey, textsIn } from '../texts.ts'
import { Family } from './Family.tsx'
import { Making, useFilled } from './Making.tsx'
import { More } from './More.tsx'
import { Action } from './Sheet.tsx'
import { Today } from './Today.tsx'
import { useRecords } from './useRecords.ts'

const { ScrollView, StyleSheet, Text, View } = Screen

/** The panel of a formula maker. What several of them do together has no records. */
export const MakerPanel = (props: PanelProps) =>
  props.screenProps.groupDevices.length ? <GroupPanel {...props} /> : <OneMaker {...props} />

/**
 * These names serve as the tab state, as React keys and as text keys, so a new tab needs a text of
 * the same name.
 */
const TABS = ['make', 'today'] as const

function OneMaker({ screenProps }: PanelProps) {
  const { callService, canCtrl, device, localeLanguage, templateComponents } = screenProps
  const { DeviceCapacityModal } = templateComponents
  const { top, bottom } = SafeArea.useSafeAreaInsets()
  const t = textsIn(localeLanguage)
  // With no members, the default keeps the code below from reading properties of undefined. Its
  // empty data leads to dashes for the amounts, and reach 0 brings up the tip for a maker that is
  // away.
  const [maker = { data: {}, reach: 0, isFaulty: false }] = membersOf(screenProps)
  const { data, reach } = maker
  // The device can be missing, hence the optional reads here and below. Boolean turns a missing
  // isVirtual into false.
  const records = useRecords(callService, device?.sno, Boolean(device?.isVirtual))
  const [tab, setTab] = React.useState<(typeof TABS)[number]>('make')
  const [showsFamily, setShowsFamily] = React.useState(false)

  // Nothing is recorded for a virtual device. With control the bottle is added from the amount and
  // temperature in the state; without it the records are just reloaded.
  useFilled(maker, () => {
    if (device?.isVirtual) return
    if (canCtrl) void records.add(data.wateryield, data.temp_current)
    else void records.reload()
  })

  // The bottom padding is the larger of inset and 12, so an inset of 34 gives 34 and one of 0
  // gives 12. Label and command of the button both follow water_output. Starting also sends
  // switch: true, so that a maker that is off is turned on by the same command, whereas stopping
  // leaves the switch as it is.
  return (
    <View style={[styles.page, { paddingTop: top, paddingBottom: Math.max(bottom, 12) }]}>
      <View style={styles.header}>
        <Button label={t('back')} onPress={() => callService('back')} style={styles.corner}>
          <Sign path="M15 5l-7 7 7 7" colour={colours.ink} />
        </Button>
        <Text numberOfLines={1} style={styles.name}>
          {device?.name}
        </Text>
        <MenuButton screenProps={screenProps} look={light}>
          <More maker={maker} screenProps={screenProps} t={t} />
        </MenuButton>
      </View>
      <View style={{ flex: 1 }}>
        <ScrollView key={tab} contentContainerStyle={styles.body}>
          {tab === 'make' ? (
            <Making
              maker={maker}
              screenProps={screenProps}
              records={records}
              t={t}
              onWhose={() => setShowsFamily(true)}
            />
          ) : (
            <Today records={records} mayEdit={canCtrl} t={t} />
          )}
        </ScrollView>
        {device && <DeviceCapacityModal device={device} />}
      </View>
      <View style={styles.foot}>
        {tab === 'make' && (
          <Action
            label={data.water_output ? t('stop') : t('pourAmount', { amount: data.wateryield ?? '–' })}
            disabled={!canCtrl || reach !== CONNECTED}
            onPress={() =>
              callService(
                'sendCmd',
                data.water_output ? { water_output: false } : { switch: true, water_output: true },
              )
            }
          />
        )}
        <View style={styles.tabs}>
          {TABS.map((name) => (
            <Button
              key={name}
              label={t(name as TextKey)}
              onPress={() => setTab(name)}
              style={[styles.tab, name === tab && styles.chosen]}
            >
              <Text style={[styles.tabText, name === tab && { color: colours.deep }]}>
                {t(name as TextKey)}
              </Text>
            </Button>
          ))}
        </View>
      </View>
      {showsFamily && (
        <Family records={records} mayEdit={canCtrl} t={t} onClose={() => setShowsFamily(false)} />
      )}
    </View>
  )
}

/**
 * The tab bar is 44 plus twice 4, so 52 high, and its radius of 26 rounds the ends fully, as 22
 * does for a tab of 44. Change height, padding and radius together.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colours.ground },
  header: { height: 52, flexDirection: 'row', alignItems: 'center' },
  corner: { width: 52, height: 52, alignItems: 'center', justifyContent: 'center' },
  name: { flex: 1, minWidth: 0, textAlign: 'center', fontSize: 17, fontWeight: '600', color: colours.ink },
  body: { flexGrow: 1, paddingHorizontal: 20, paddingBottom: 12, gap: 10 },
  foot: { paddingHorizontal: 20, paddingTop: 8, gap: 10 },
  tabs: { flexDirection: 'row', padding: 4, borderRadius: 26, backgroundColor: '#fff' },
  tab: { flex: 1, height: 44, borderRadius: 22, alignItems: 'center', justifyContent: 'center' },
  chosen: { backgroundColor: colours.pale },
  tabText: { fontSize: 16, color: colours.ink },
})
