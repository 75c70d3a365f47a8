import { TouchableOpacity, View } from 'react-native'
import { useLeave } from '@/components/hooks/useLeave'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { editGrowthRecord, type GrowthRecord } from '@/services/rest/babies'
import { actionColour } from '@/theme/colours'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { GrowthForm, type GrowthParams } from './GrowthForm'

/** Corrects what was measured. */
export default function EditGrowthRecord({ route }: ScreenProps<GrowthParams & { record: GrowthRecord }>) {
  const { record, ...given } = route.params ?? {}
  if (!record?.id || !(given.babyId ?? given.baby?.id)) return <Unknown />
  return (
    <GrowthForm
      {...given}
      record={record}
      save={(measured) => editGrowthRecord({ id: record.id, ...measured })}
    />
  )
}

function Unknown() {
  const styles = sheet.useDynamicStyle()
  const leave = useLeave()
  return (
    <View style={styles.page}>
      <FontText style={styles.text}>{translate('记录信息无效')}</FontText>
      <TouchableOpacity accessibilityRole="link" style={styles.link} onPress={leave}>
        <FontText style={styles.linkText}>{translate('返回')}</FontText>
      </TouchableOpacity>
    </View>
  )
}

const sheet = QStyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24 },
  text: { fontSize: 16, lineHeight: 24, textAlign: 'center', color: DynamicColors.subTitleTextColor },
  link: { minHeight: 48, paddingHorizontal: 24, justifyContent: 'center' },
  linkText: { fontSize: 16, lineHeight: 24, color: actionColour },
})
