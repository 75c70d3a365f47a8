/*
 * Loads the phone's contacts, groups them with `byInitial` and shows them in a list with a heading
 * for each group. A tap on a row runs `pick`, which writes the number and name to the `contact`
 * store, tells the opener through the optional `haveChange`, and marks the row. The screen stays
 * open, so another row can be picked afterwards. Until there are people to list, it shows the
 * loading state or a notice that there is no data.
 */
import { observer } from 'mobx-react'
import { memo, useCallback, useMemo, useState } from 'react'
import { TouchableOpacity, View } from 'react-native'
import { LetterIndexList } from '@/components/frames/LetterIndexList'
import { PageBackgroundLayer } from '@/components/frames/PageBackgroundLayer'
import { EmptyStateView } from '@/components/loading/EmptyStateView'
import { LoadState } from '@/components/loading/LoadState'
import { useLoad } from '@/components/loading/useLoad'
import { CircleCheckBox } from '@/components/rows/CircleCheckBox'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import { parsePhoneNumber } from '@/services/account/phoneNumber'
import { getContacts } from '@/services/phoneContacts'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { byInitial, type ListedPerson } from './people'

/**
 * Both heights are given to the list and used in the styles below. The two uses must agree, so
 * change a height only here.
 */
const ROW_HEIGHT = 52
const HEADING_HEIGHT = 30

/** The phone's address book: a tap copies a person's name and number into the contact that is being edited. */
const AddressBook = observer(function AddressBook({ route }: ScreenProps<{ haveChange?: () => void }>) {
  const haveChange = route.params?.haveChange
  const { contact, language } = useStore()
  const [picked, setPicked] = useState('')
  const people = useLoad(getContacts)
  // Kept until the data change, so that a pick, which renders the page again, neither regroups the
  // people nor hands the rows new objects.
  const groups = useMemo(() => byInitial(people.data ?? []), [people.data])
  const pick = useCallback(
    ({ id, name, phone }: ListedPerson) => {
      // `name` comes after the spread, so the address book's name wins over one in the parsed
      // result.
      contact.updateEditContant({ ...parsePhoneNumber(phone, language), name })
      haveChange?.()
      setPicked(id)
    },
    [contact, language, haveChange],
  )
  if (!people.data) return <LoadState of={people} />
  if (!groups.length) return <EmptyStateView text1={translate('暂无数据')} style={{ flex: 1 }} />
  return (
    <View style={{ flex: 1 }}>
      <PageBackgroundLayer />
      <LetterIndexList
        data={groups}
        itemHeight={ROW_HEIGHT}
        sectionHeaderHeight={HEADING_HEIGHT}
        initialNumToRender={16}
        extraData={picked}
        keyExtractor={({ id }) => id}
        renderSectionHeader={({ section }) => <Heading text={section.key} />}
        renderItem={({ item }) => <PersonRow person={item} isPicked={item.id === picked} onPress={pick} />}
      />
    </View>
  )
})

export default AddressBook

function Heading({ text }: { text: string }) {
  const styles = sheet.useDynamicStyle()
  return <FontText style={styles.heading}>{text}</FontText>
}

interface PersonRowProps {
  person: ListedPerson
  isPicked: boolean
  onPress: (person: ListedPerson) => void
}

/**
 * `memo` pays off because `pick` and the people keep their identity between renders: a new pick
 * changes `isPicked` only for the former row and the new one.
 */
const PersonRow = memo(function PersonRow({ person, isPicked, onPress }: PersonRowProps) {
  const styles = sheet.useDynamicStyle()
  // A person without a name is listed by number. The mark's box keeps its 32 points when empty, so
  // the names stay aligned.
  return (
    <TouchableOpacity
      accessibilityRole="radio"
      aria-checked={isPicked}
      {...testID(`PERSON_${person.id}`)}
      style={styles.row}
      onPress={() => onPress(person)}
    >
      <View style={styles.mark}>{isPicked && <CircleCheckBox checked style={{ width: 20 }} />}</View>
      <FontText numberOfLines={1} style={styles.name}>
        {person.name || person.phone}
      </FontText>
    </TouchableOpacity>
  )
})

const sheet = QStyleSheet.create({
  heading: {
    height: HEADING_HEIGHT,
    paddingLeft: spacing.side + spacing.headingInset,
    fontSize: 13,
    lineHeight: HEADING_HEIGHT,
    color: DynamicColors.subTitleTextColor,
  },
  row: {
    height: ROW_HEIGHT,
    paddingLeft: spacing.side,
    paddingRight: 40,
    flexDirection: 'row',
    alignItems: 'center',
    borderBottomWidth: 1,
    borderBottomColor: DynamicColors.borderBottomColor,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  mark: { width: 32 },
  name: { flex: 1, minWidth: 0, fontSize: 16, lineHeight: 24, color: DynamicColors.titleTextColor },
})
