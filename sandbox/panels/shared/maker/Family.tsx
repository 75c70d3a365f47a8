import { React, Screen } from '../../names.ts'
import { Button, colours, Sign } from '../parts.tsx'
import type { TextKey, Translate } from '../texts.ts'
import { Action, Remove, Sheet } from './Sheet.tsx'
import type { KeptRecords, Named } from './useRecords.ts'

const { StyleSheet, Text, TextInput, View } = Screen

interface Props {
  records: KeptRecords
  mayEdit: boolean
  t: Translate
  onClose: () => void
}

type Kind = 'baby' | 'bottle'

/** Whom the next bottle is for, and which one it is; both can be added, renamed and removed. */
export function Family({ records, mayEdit, t, onClose }: Props) {
  const [edited, setEdited] = React.useState<{ kind: Kind } & Partial<Named>>()
  if (edited) {
    return <Name {...edited} records={records} t={t} onClose={() => setEdited(undefined)} />
  }
  const list = (
    kind: Kind,
    title: TextKey,
    entries: Named[],
    chosen: Named | undefined,
    choose: (id: number) => void,
  ) => (
    <View style={styles.card}>
      <Text style={styles.heading}>{t(title)}</Text>
      {entries.map(({ id, name }) => (
        <View key={id} style={styles.row}>
          <Button label={name} disabled={!mayEdit} onPress={() => choose(id)} style={styles.choice}>
            <View style={[styles.mark, id === chosen?.id && styles.marked]} />
            <Text numberOfLines={1} style={styles.name}>
              {name}
            </Text>
          </Button>
          {mayEdit && (
            <Button
              label={`${name}: ${t('edit')}`}
              onPress={() => setEdited({ kind, id, name })}
              style={styles.edit}
            >
              <Sign path="M5 19l1-4L16 5l3 3L9 18z" colour={colours.soft} />
            </Button>
          )}
        </View>
      ))}
      {mayEdit && (
        <Button
          label={t(kind === 'baby' ? 'addBaby' : 'addBottle')}
          onPress={() => setEdited({ kind })}
          style={styles.add}
        >
          <Text style={styles.addText}>{t(kind === 'baby' ? 'addBaby' : 'addBottle')}</Text>
        </Button>
      )}
    </View>
  )
  return (
    <Sheet title={t('whose')} t={t} onClose={onClose}>
      {list('baby', 'babies', records.babies, records.baby, records.chooseBaby)}
      {list('bottle', 'bottles', records.bottles, records.bottle, records.chooseBottle)}
    </Sheet>
  )
}

interface NameProps extends Partial<Named> {
  kind: Kind
  records: KeptRecords
  t: Translate
  onClose: () => void
}

function Name({ kind, id, name = '', records, t, onClose }: NameProps) {
  const [text, setText] = React.useState(name)
  const [save, remove] =
    kind === 'baby' ? [records.saveBaby, records.removeBaby] : [records.saveBottle, records.removeBottle]
  const title = t(kind === 'baby' ? 'babyName' : 'bottleName')
  const ended = async (done: Promise<boolean>) => {
    if (await done) onClose()
  }
  return (
    <Sheet title={title} t={t} onClose={onClose}>
      <TextInput
        accessibilityLabel={title}
        autoFocus
        maxLength={20}
        value={text}
        onChangeText={setText}
        style={styles.input}
      />
      <Action label={t('save')} disabled={!text.trim()} onPress={() => ended(save(text.trim(), id))} />
      {id !== undefined && <Remove t={t} onPress={() => ended(remove(id))} />}
    </Sheet>
  )
}

const styles = StyleSheet.create({
  card: { paddingVertical: 8, borderRadius: 20, backgroundColor: '#fff' },
  heading: { paddingHorizontal: 20, paddingVertical: 8, fontSize: 14, color: colours.soft },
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
  mark: { width: 20, height: 20, borderRadius: 10, borderWidth: 2, borderColor: '#D9D4D0' },
  marked: { borderWidth: 6, borderColor: colours.tint },
  name: { flex: 1, minWidth: 0, fontSize: 17, color: colours.ink },
  edit: { width: 52, height: 52, alignItems: 'center', justifyContent: 'center' },
  add: { height: 48, justifyContent: 'center', paddingHorizontal: 20 },
  addText: { fontSize: 16, color: colours.deep },
  input: {
    height: 56,
    paddingHorizontal: 20,
    borderRadius: 20,
    fontSize: 18,
    color: colours.ink,
    backgroundColor: '#fff',
    outlineStyle: 'solid',
    outlineWidth: 0,
    borderWidth: 2,
    borderColor: colours.tint,
  },
})
