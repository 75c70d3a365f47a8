/*
 * Picks the page for a group of devices or for one formula maker, and runs the latter. The maker's
 * state decides what the pour button says and sends, while one set of records is held here and
 * handed to both tabs and to the family sheet, so it outlives a change of tab. The wait for a full
 * bottle also sits at this level and therefore works on either tab. Commands go out through
 * callService, and their effect is seen when the maker's state changes.
 */
import { CONNECTED, membersOf } from '../../members.ts'
import { Action, Choice, useJustChanged } from '../../parts/Button.tsx'
import { usePanel } from '../../parts/context.ts'
import { Connection, Page } from '../../parts/Page.tsx'
import { Card, SwitchRow } from '../../parts/rows.tsx'
import { React, Screen } from '../../published.ts'
import { Power } from '../AppliancePage.tsx'
import { MakersPage, pouring } from '../heaters.ts'
import { type TextKey, textsIn } from '../texts.ts'
import { Family } from './Family.tsx'
import { type Maker, NextBottle, useFilled } from './NextBottle.tsx'
import { Today } from './Today.tsx'
import { useRecords } from './useRecords.ts'

const { ScrollView, StyleSheet, View } = Screen

/** A formula maker's page. A group of makers has a simpler one, without records. */
export const MakerPage = () => (usePanel().groupDevices.length ? <MakersPage /> : <OneMaker />)

const TABS = ['make', 'today'] as const

function OneMaker() {
  const panel = usePanel()
  const { callService, canCtrl, device, localeLanguage } = panel
  const t = textsIn(localeLanguage)
  const [maker] = membersOf(panel)
  // An undefined data.switch means that the maker's state isn't there yet. The values in shown can
  // fill the screen meanwhile, but decisions that need the present state look at data.
  const { data, shown, reach } = maker
  const isReached = reach === CONNECTED
  const isKnown = isReached && data.switch !== undefined
  // At a return to the app, the state comes within a moment: the button keeps its label until then.
  const isOld = useJustChanged(String(isKnown)) && !isKnown
  // Out of reach, pouring gets an empty list instead of values that may no longer hold. Label and
  // values come from the same call, so a press sends what the button says.
  const { label, values } = pouring(isReached ? [isOld ? shown : data] : [], t)
  const records = useRecords()
  const [tab, setTab] = React.useState<(typeof TABS)[number]>('make')
  const [showsFamily, setShowsFamily] = React.useState(false)

  // A virtual device leaves no records. Someone who may control the maker stores the bottle with
  // its amount and temperature; someone who may only look loads the list again.
  useFilled(maker, () => {
    if (device?.isVirtual) return
    if (canCtrl) void records.add(data.wateryield, data.temp_current)
    else void records.poured.load()
  })

  // The key gives each tab a scroll view of its own, so one tab doesn't take over the other's
  // scroll position. While the state is old, the button holds back values that turn water_output
  // on, but those that turn it off may still go out.
  return (
    <Page menu={<Switches maker={maker} />}>
      <View style={{ flex: 1 }}>
        <ScrollView key={tab} contentContainerStyle={styles.body}>
          {tab === 'make' ? (
            <NextBottle maker={maker} records={records} onWhose={() => setShowsFamily(true)} />
          ) : (
            <Today records={records} />
          )}
        </ScrollView>
        {/* Records come from the servers, whether the maker is in reach or not. */}
        <Connection disabled={tab === 'today'} />
      </View>
      <View style={styles.foot}>
        {tab === 'make' && (
          <Action
            label={label}
            disabled={!canCtrl || !isReached || (isOld && values.water_output)}
            onPress={() => callService('sendCmd', values)}
          />
        )}
        <Card>
          <View style={styles.tabs}>
            {TABS.map((name) => (
              <Choice
                key={name}
                label={t(name)}
                selected={name === tab}
                onPress={() => {
                  setTab(name)
                  // The maker may have poured while it was out of reach, or for somebody else.
                  if (name === 'today') void records.poured.load()
                }}
              />
            ))}
          </View>
        </Card>
      </View>
      {showsFamily && <Family records={records} onClose={() => setShowsFamily(false)} />}
    </Page>
  )
}

/**
 * The first entry is the property in the maker's state and also the name in the command; the
 * second is the key of its text. They can differ, as with night_mode and night.
 */
const SWITCHES: [name: string, label: TextKey][] = [
  ['boiling', 'boiling'],
  ['mute', 'mute'],
  ['night_mode', 'night'],
]

/** Settings that are needed less often, for the menu. */
function Switches({ maker: { data, shown, reach } }: { maker: Maker }) {
  const { callService, canCtrl, localeLanguage } = usePanel()
  const disabled = !canCtrl || reach !== CONNECTED
  // Until the state is known, the rows show the value from shown but can't be switched, since a
  // change would start from a value that may be outdated. A setting that is missing from shown
  // gets no row.
  const isKnown = data.switch !== undefined
  return (
    <Card>
      <Power isOn={shown.switch} isKnown={isKnown} disabled={disabled} />
      {SWITCHES.filter(([name]) => name in shown).map(([name, label]) => (
        <SwitchRow
          key={name}
          label={textsIn(localeLanguage)(label)}
          disabled={disabled || !isKnown}
          value={shown[name]}
          onValueChange={(on) => callService('sendCmd', { [name]: on })}
        />
      ))}
    </Card>
  )
}

const styles = StyleSheet.create({
  body: { flexGrow: 1, paddingHorizontal: 20, paddingBottom: 12, gap: 10 },
  foot: { paddingHorizontal: 20, paddingTop: 8, gap: 10 },
  tabs: { flexDirection: 'row', padding: 4 },
})
