/*
 * Draws the app's debug log as a list whose rows open on a tap, with round buttons that copy,
 * clear and export it. Rows come from debugLog through a throttled subscription, and the view
 * hands the same array to the list and to the export. A tap does two things: it toggles the row
 * inside its list and reports it to the view, which keeps it for copying. The log itself lives in
 * debugLog, so clearing goes there and comes back through the subscription.
 */
import dayjs from 'dayjs'
import { setStringAsync } from 'expo-clipboard'
import { memo, useCallback, useEffect, useState } from 'react'
import { FlatList, Pressable, StyleSheet, Text, View } from 'react-native'
import { initialWindowMetrics } from 'react-native-safe-area-context'
import { TextButton } from '@/components/buttons/TextButton'
import { Tab, TabContainer } from '@/components/frames/TabContainer'
import { debugLog, type LogRow } from '@/services/debugLog'
import { LogFileWriter } from '@/services/logFiles'

/**
 * In milliseconds. A longer delay draws less often but also lets the export lag further behind the
 * log.
 */
const UPDATE_DELAY = 150
const BLUE = '#5182f2'
const LEVEL_COLOURS = { log: '#e6e6e6', success: '#8fd6a4', debug: '#9db7f5' }

interface LogListProps {
  /** The newest row on top. */
  inverted?: boolean
  /** Several rows may stand open at once. */
  multiExpanded?: boolean
  timeStampFormat?: string
}

/** The rows of the debug log, updated a few times a second at most. */
function useLogRows() {
  // State is set only from the timer, so a burst of rows costs one render.
  const [rows, setRows] = useState<LogRow[]>([])
  useEffect(() => {
    let latest: LogRow[] = []
    let timer: ReturnType<typeof setTimeout> | undefined
    // The first row of a burst starts the timer and later ones only replace the latest list. As
    // the timer isn't restarted, a steady stream is still drawn every 150 ms.
    const end = debugLog.connect((all) => {
      latest = all
      timer ??= setTimeout(() => {
        timer = undefined
        setRows(latest)
      }, UPDATE_DELAY)
    })
    // Clearing the timer as well keeps a delivery that is already planned from setting state after
    // the unmount.
    return () => {
      end()
      clearTimeout(timer)
    }
  }, [])
  return rows
}

/** The debug log for developers and support. It can be copied, cleared and written to a file. */
export function DebugLogView(listProps: LogListProps) {
  const rows = useLogRows()
  const [tab, setTab] = useState('App')
  // The row tapped last, in either list. It is empty until the first tap, and then Copy falls back
  // to the JSON of the object, as it also does for a row with an empty message.
  const [copyRow, setCopyRow] = useState<Partial<LogRow>>({})

  // Writes one line per row with date and milliseconds, whatever format the list uses. Details are
  // left out, and rows that arrived within the last update delay may be missing.
  const exportRows = () =>
    LogFileWriter.writeFile(
      rows.map((row) => `${dayjs(row.timeStamp).format('MM-DD HH:mm:ss.SSS')} ${row.message}`).join('\n'),
    )

  return (
    <View style={styles.page}>
      <View style={styles.strip} />
      <TabContainer
        page={tab}
        onChange={setTab}
        tintColor="#fff"
        textStyle={styles.tabTitle}
        tabsStyles={styles.square}
        buttonBoxStyles={[styles.square, { backgroundColor: BLUE }]}
      >
        <Tab title="App" pageId="App">
          <LogList {...listProps} rows={rows} onPick={setCopyRow} />
        </Tab>
        <Tab title="SDK" pageId="SDK">
          <LogList {...listProps} rows={NO_ROWS} onPick={setCopyRow} />
        </Tab>
        <Tab title="QAgent" pageId="QAgent" />
      </TabContainer>
      <RoundButton
        label="Copy"
        right={90}
        onPress={() => setStringAsync(copyRow.message || JSON.stringify(copyRow))}
      />
      <RoundButton label="Clean" right={150} onPress={debugLog.clear} />
      <RoundButton label="Export" right={210} onPress={exportRows} />
    </View>
  )
}

/**
 * One shared array, so the SDK list gets the same reference on each render and sees no change in
 * its data.
 */
const NO_ROWS: LogRow[] = []

interface ButtonProps {
  label: string
  right: number
  onPress: () => void
}

/**
 * The buttons share one bottom line, and only their distance from the right edge tells them apart:
 * at 40 wide and 60 apart they leave gaps of 20.
 */
export const RoundButton = ({ label, right, onPress }: ButtonProps) => (
  <TextButton style={[styles.round, { right }]} textStyle={styles.roundLabel} hitSlop={4} onPress={onPress}>
    {label}
  </TextButton>
)

interface ListProps extends LogListProps {
  rows: LogRow[]
  onPick: (row: LogRow) => void
}

function LogList({ rows, onPick, inverted, multiExpanded, timeStampFormat = 'HH:mm:ss' }: ListProps) {
  // Holds the ids of the open rows, separately for each list.
  const [open, setOpen] = useState<ReadonlySet<number>>(new Set())

  // Keeps its identity between renders, which the memoised lines rely on.
  const pick = useCallback(
    (row: LogRow) => {
      onPick(row)
      setOpen((before) => {
        // Always a new set, since React ignores a state that is the same object. With single
        // expansion and row 3 open, a tap on row 5 starts from an empty set and gives only 5; a
        // tap on 3 copies the set, so that the next line can remove it.
        const next = new Set(multiExpanded || before.has(row.id) ? before : [])
        // Deleting tells whether the row was open; if it wasn't, it is added.
        if (!next.delete(row.id)) next.add(row.id)
        return next
      })
    },
    [multiExpanded, onPick],
  )

  // The open set is passed as extraData because the list would otherwise not draw its rows again
  // when only that set changes.
  return (
    <FlatList
      data={rows}
      inverted={inverted}
      extraData={open}
      contentContainerStyle={styles.list}
      keyExtractor={(row) => String(row.id)}
      renderItem={({ item }) => (
        <LogLine row={item} open={open.has(item.id)} format={timeStampFormat} onPick={pick} />
      )}
    />
  )
}

interface LineProps {
  row: LogRow
  open: boolean
  format: string
  onPick: (row: LogRow) => void
}

/**
 * Memoised so that a tap or new rows redraw only the lines whose own props differ. A closed line
 * shows two lines of its message at most and hides its details.
 */
const LogLine = memo(function LogLine({ row, open, format, onPick }: LineProps) {
  return (
    <Pressable style={[styles.line, open && styles.openLine]} onPress={() => onPick(row)}>
      <Text style={styles.time}>{dayjs(row.timeStamp).format(format)}</Text>
      <View style={styles.lineTexts}>
        <Text
          style={[styles.message, { color: LEVEL_COLOURS[row.level] }]}
          numberOfLines={open ? undefined : 2}
        >
          {row.message}
        </Text>
        {open && !!row.details && <Text style={styles.details}>{row.details}</Text>}
      </View>
    </Pressable>
  )
})

const styles = StyleSheet.create({
  page: { flex: 1 },
  strip: { height: initialWindowMetrics?.insets.top ?? 0, backgroundColor: BLUE },
  square: { borderTopLeftRadius: 0, borderTopRightRadius: 0 },
  tabTitle: { color: '#fff' },
  round: {
    position: 'absolute',
    bottom: 30,
    width: 40,
    height: 40,
    borderRadius: 20,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: '#fff',
  },
  roundLabel: { color: '#000', fontSize: 11 },
  // Lets the last rows scroll out from under the buttons.
  list: { paddingBottom: 90 },
  line: {
    flexDirection: 'row',
    gap: 10,
    minHeight: 44,
    paddingHorizontal: 12,
    paddingVertical: 10,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: 'rgba(255,255,255,0.15)',
  },
  openLine: { backgroundColor: 'rgba(255,255,255,0.08)' },
  lineTexts: { flex: 1, gap: 6 },
  time: { color: '#9a9a9a', fontSize: 12, lineHeight: 18, fontVariant: ['tabular-nums'] },
  message: { fontSize: 13, lineHeight: 18 },
  details: { color: '#b9b9b9', fontSize: 12, lineHeight: 17 },
})
