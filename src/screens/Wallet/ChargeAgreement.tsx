/*
 * Loads the agreement in the app's language and lays it out in one card. The terms are plain texts
 * without a mark for headings: `HEADINGS` names those by position, so adding or removing a term
 * shifts which texts are set as headings.
 */
import { observer } from 'mobx-react'
import { View } from 'react-native'
import { LoadState } from '@/components/loading/LoadState'
import { useLoad } from '@/components/loading/useLoad'
import { Card, CardPage } from '@/components/rows/Card'

import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { agreementIn, HEADINGS } from './agreement'

/** The terms under which coins are bought and spent. */
const ChargeAgreement = observer(function ChargeAgreement() {
  const { language } = useStore()
  const styles = sheet.useDynamicStyle()
  const agreement = useLoad(() => agreementIn(language.key), language.key)
  // Covers every state without data, so the code below can rely on a complete agreement.
  if (!agreement.data) return <LoadState of={agreement} />
  // `HEADINGS` counts from 1 but `at` from 0: the third term has `at` 2 and is a heading if the
  // list contains 3.
  const { title, description, terms } = agreement.data
  return (
    <CardPage>
      <Card>
        <View style={styles.card}>
          <FontText fontFamily="SHB" style={styles.title}>
            {title}
          </FontText>
          <FontText style={styles.text}>{description}</FontText>
          {terms.map((term, at) => (
            <FontText key={at} style={HEADINGS.includes(at + 1) ? styles.heading : styles.text}>
              {term}
            </FontText>
          ))}
        </View>
      </Card>
    </CardPage>
  )
})

export default ChargeAgreement

const sheet = QStyleSheet.create({
  card: { padding: 18 },
  title: {
    fontSize: 20,
    lineHeight: 30,
    fontWeight: 'bold',
    textAlign: 'center',
    color: DynamicColors.titleTextColor,
  },
  heading: { marginTop: 12, fontSize: 17, lineHeight: 26, color: DynamicColors.titleTextColor },
  text: { marginTop: 8, fontSize: 14, lineHeight: 22, color: DynamicColors.subTitleTextColor },
})
