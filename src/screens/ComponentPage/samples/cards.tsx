/*
 * Shows cards, rows, setting cards and switches, then a list for each kind of answer that a
 * request can give. Each `List` wraps a fake request from `answers` in a `PagedList` of its own
 * and loads it on mount; `pagesIn` turns the state of that list into further props of the
 * `FlatList`.
 */
import { observer } from 'mobx-react'
import { useState } from 'react'
import { FlatList, View } from 'react-native'
import { useMount } from '@/components/hooks/useMount'
import { EmptyStateView } from '@/components/loading/EmptyStateView'
import { LoadState, pagesIn } from '@/components/loading/LoadState'
import { Card, Field, Row } from '@/components/rows/Card'
import { SettingCard, SettingPill } from '@/components/rows/SettingCard'
import { SpringSwitch } from '@/components/rows/SpringSwitch'
import { ThemedSwitch } from '@/components/rows/ThemedSwitch'
import { translate } from '@/config/i18n/translate'
import { PagedList } from '@/stores/PagedList'

export const title = 'Cards, rows and lists'

/**
 * Thirty-nine characters without a space show how a row copes with a long label, note or value.
 */
const LONG = 'TAVEMI-0123456789-0123456789-0123456789'

/**
 * The promise of `loading` never settles, so that list keeps waiting. A failure is an answer with
 * `success: false`, not a rejection. `Sample` draws one card for each key in this order, so a new
 * entry shows up by itself.
 */
const answers: Record<string, () => Promise<any>> = {
  loading: () => new Promise(() => {}),
  failed: async () => ({ success: false }),
  empty: async () => ({ success: true, data: { records: [], pages: 0 } }),
  filled: async () => ({ success: true, data: { records: [{ id: 1 }, { id: 2 }], pages: 1 } }),
}

const List = observer(function List({ kind }: { kind: string }) {
  // The initialiser runs on the first render only, so later renders keep the same list and its
  // rows. A changed `kind` would have no effect here; `Sample` uses it as the key of the card, so
  // each kind gets a new component.
  const [list] = useState(() => new PagedList<{ id: number }>(answers[kind]))
  // `load` is handed over as a bare function, so it can't depend on being called on `list`.
  useMount(list.load)
  // The page around it scrolls already, so the list itself doesn't.
  return (
    <FlatList
      scrollEnabled={false}
      data={list.rows}
      {...pagesIn(list, <EmptyStateView text1={translate('暂无数据')} style={{ paddingBottom: 0 }} />)}
      renderItem={({ item }) => <Row label={`${translate('NICK_NAME')} ${item.id}`} />}
    />
  )
})

export function Sample() {
  const [name, setName] = useState('')
  // Shared by the themed switch and the spring switch, which therefore move together.
  const [on, setOn] = useState(true)
  return (
    <View style={{ gap: 12 }}>
      <Card title={translate('PROFILE_SECTION_BASIC')}>
        <Row label={translate('NICK_NAME')} value={LONG} onPress={() => {}} />
        <Row label={translate('PROFILE_LOGOUT_WARNING')} value={LONG} onPress={() => {}} />
        <Row label={translate('PHONE_NUMBER')} placeholder={translate('NOT_SET')} onPress={() => {}} />
        <Row isName label={LONG} note={LONG} value={translate('NOT_SET')} onPress={() => {}} />
        <Row isAction label={translate('ADD_MEMBER')} onPress={() => {}} />
        <Row label={translate('LANGUAGE')}>
          <ThemedSwitch value={on} onValueChange={setOn} />
        </Row>
        <Field
          label={translate('NICK_NAME')}
          value={name}
          onChangeText={setName}
          placeholder={translate('NOT_SET')}
        />
      </Card>
      <SettingCard
        section={translate('MORE_SETTINGS_SECTION_LANGUAGE')}
        icon="SettingsTheme"
        title={translate('MORE_SETTINGS_CURRENT_LANGUAGE')}
        note="Bahasa Indonesia"
        onPress={() => {}}
      >
        <SettingPill text={translate('MORE_SETTINGS_CHANGE')} />
      </SettingCard>
      <SettingCard
        icon="SettingsAssistant"
        title={translate('MORE_SETTINGS_AI_ASSISTANT')}
        note={translate('MORE_SETTINGS_AI_ASSISTANT_DESC')}
      >
        <SpringSwitch value={on} onValueChange={setOn} />
      </SettingCard>
      {Object.keys(answers).map((kind) => (
        <Card key={kind}>
          <List kind={kind} />
        </Card>
      ))}
      <Card>
        <LoadState of={{ state: 'ready', load() {} }}>
          <Row label={translate('LANGUAGE')} value="中文" />
        </LoadState>
      </Card>
    </View>
  )
}
