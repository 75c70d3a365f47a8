/*
 * Shows a sheet that switches between two lists, babies and bottles, and a form for one entry's
 * name. `edited` decides which: unset it shows the lists, set it holds the entry that `Name`
 * edits. Choices, saves and removals go to the functions in `records`, which the caller supplies,
 * so the lists are redrawn from there. A save or removal that succeeds leads back to the lists.
 */
import { Action, Button, IconButton } from '../../parts/Button.tsx'
import { usePanel } from '../../parts/context.ts'
import { Remove } from '../../parts/Question.tsx'
import { Card } from '../../parts/rows.tsx'
import { Sheet } from '../../parts/Sheet.tsx'
import { RequestState } from '../../parts/useRequest.tsx'
import { React, Screen } from '../../published.ts'
import { textsIn } from '../texts.ts'
import type { BabyOrBottle, KeptRecords } from './useRecords.ts'

const { StyleSheet, Text, TextInput, View } = Screen

interface Props {
  records: KeptRecords
  onClose: () => void
}

/**
 * `list` does two jobs: it is the key of the heading's text and the property of `records` that
 * holds the entries. The other values are text keys.
 */
const KINDS = {
  baby: {
    list: 'babies',
    add: 'addBaby',
    name: 'babyName',
    remove: 'removeBaby',
    removeTip: 'removeBabyTip',
  },
  bottle: {
    list: 'bottles',
    add: 'addBottle',
    name: 'bottleName',
    remove: 'removeBottle',
    removeTip: 'removeBottleTip',
  },
} as const

type Kind = keyof typeof KINDS
/**
 * Without an `id` it stands for an entry still to be added; with one, for an existing entry to
 * rename or remove.
 */
type EditedEntry = { kind: Kind } & Partial<BabyOrBottle>

/** A sheet to choose the baby and the bottle of the next feed; both can be added, renamed and removed. */
export function Family({ records, onClose }: Props) {
  const { canCtrl, localeLanguage, look } = usePanel()
  const t = textsIn(localeLanguage)
  const [edited, setEdited] = React.useState<EditedEntry>()
  // A save that ends late closes only its own form, not one that was opened since.
  const toLists = () => setEdited((now) => (now === edited ? undefined : now))
  // Choosing leaves the sheet open, so that both a baby and a bottle can be picked in one visit.
  // Without `canCtrl` the entries are still listed, but can't be chosen, edited or added to.
  const list = (kind: Kind, chosen: BabyOrBottle | undefined, choose: (id: number) => unknown) => (
    <Card>
      <Text style={[styles.heading, { color: look.soft }]}>{t(KINDS[kind].list)}</Text>
      {records[KINDS[kind].list].map(({ id, name }) => {
        // If nothing is chosen, `chosen?.id` is undefined and no entry is marked.
        const selected = id === chosen?.id
        return (
          <View key={id} style={styles.row}>
            <Button
              label={name}
              disabled={!canCtrl}
              selected={selected}
              onPress={() => choose(id)}
              style={styles.choice}
            >
              <View
                style={[
                  styles.mark,
                  { borderWidth: selected ? 6 : 2, borderColor: selected ? look.accent : look.soft },
                ]}
              />
              <Text numberOfLines={1} style={[styles.name, { color: look.text }]}>
                {name}
              </Text>
            </Button>
            {canCtrl && (
              <IconButton
                icon="edit"
                label={`${name}: ${t('edit')}`}
                onPress={() => setEdited({ kind, id, name })}
              />
            )}
          </View>
        )
      })}
      {canCtrl && (
        <Button label={t(KINDS[kind].add)} onPress={() => setEdited({ kind })} style={styles.add}>
          <Text style={{ fontSize: 16, color: look.lit }}>{t(KINDS[kind].add)}</Text>
        </Button>
      )}
    </Card>
  )
  // The form comes first, so it doesn't depend on the family's data being there. Without that data
  // the lists give way to the state of the request. `onBack` is undefined while the lists show.
  return (
    <Sheet title={t(edited ? KINDS[edited.kind].name : 'whose')} onBack={edited && toLists} onClose={onClose}>
      {edited ? (
        <Name {...edited} records={records} onDone={toLists} />
      ) : records.family.data ? (
        <>
          {list('baby', records.baby, records.chooseBaby)}
          {list('bottle', records.bottle, records.chooseBottle)}
        </>
      ) : (
        <RequestState of={records.family} />
      )}
    </Sheet>
  )
}

interface NameProps extends EditedEntry {
  records: KeptRecords
  onDone: () => void
}

/**
 * The name is read into state just once, on mounting. That suffices because the form can be opened
 * only from the lists, so each entry gets a newly mounted one.
 */
function Name({ kind, id, name = '', records, onDone }: NameProps) {
  const { localeLanguage, look } = usePanel()
  const t = textsIn(localeLanguage)
  const [text, setText] = React.useState(name)
  // Both kinds must keep the same signatures, as the calls below don't tell them apart: the name
  // and an optional id to save, the id to remove.
  const [save, remove] =
    kind === 'baby' ? [records.saveBaby, records.removeBaby] : [records.saveBottle, records.removeBottle]
  // A result of false leaves the form open with the typed text. `onDone` is the one from the
  // render in which the button was pressed, which lets `toLists` compare its own entry object with
  // the current one: even the same baby opened again is a new object and stays open.
  const closeAfter = async (done: Promise<boolean>) => {
    if (await done) onDone()
  }
  // A name of spaces alone can't be saved, and spaces around a name are cut off. The question
  // before a removal shows the name as it was passed in, not what has been typed since.
  return (
    <>
      <TextInput
        accessibilityLabel={t(KINDS[kind].name)}
        autoFocus
        maxLength={20}
        value={text}
        onChangeText={setText}
        style={[styles.input, { color: look.text, borderColor: look.accent, backgroundColor: look.surface }]}
      />
      <Action label={t('save')} disabled={!text.trim()} onPress={() => closeAfter(save(text.trim(), id))} />
      {id !== undefined && (
        <Remove
          title={t(KINDS[kind].remove)}
          text={t(KINDS[kind].removeTip, { name })}
          onPress={() => closeAfter(remove(id))}
        />
      )}
    </>
  )
}

/**
 * `mark` is 20 wide including its border: the chosen entry's border of 6 leaves a hole of 8, the
 * others' border of 2 one of 16.
 */
const styles = StyleSheet.create({
  heading: { paddingHorizontal: 20, paddingTop: 16, paddingBottom: 4, fontSize: 14 },
  row: { flexDirection: 'row', alignItems: 'center' },
  choice: {
    flex: 1,
    minWidth: 0,
    height: 52,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingLeft: 20,
  },
  mark: { width: 20, height: 20, borderRadius: 10 },
  name: { flex: 1, minWidth: 0, fontSize: 17 },
  add: { height: 52, justifyContent: 'center', paddingHorizontal: 20 },
  input: {
    height: 56,
    paddingHorizontal: 20,
    borderRadius: 20,
    fontSize: 18,
    outlineStyle: 'solid',
    outlineWidth: 0,
    borderWidth: 2,
  },
})
