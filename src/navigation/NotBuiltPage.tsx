/*
 * Shows the name of the route it was opened under, a text, and a button back where there is a page
 * to return to. As it takes the name from the route and needs no parameters, one component can
 * serve many routes.
 */
import { useNavigation, useRoute } from '@react-navigation/native'
import { Text, View } from 'react-native'
import { QButton } from '@/components/buttons/QButton'
import { translate } from '@/config/i18n/translate'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

/** Stands for every screen that is still to come. */
export function NotBuiltPage() {
  const styles = sheet.useDynamicStyle()
  const { name } = useRoute()
  // `canGoBack` is asked at rendering, since `goBack` on the first page would be an action that no
  // navigator handles.
  const navigation = useNavigation()
  return (
    <View style={styles.page}>
      <Text style={styles.name}>{name}</Text>
      <Text style={styles.text}>{translate('此页面尚未建成')}</Text>
      {navigation.canGoBack() && (
        <QButton text={translate('GO_BACK')} style={styles.button} onPress={() => navigation.goBack()} />
      )}
    </View>
  )
}

const sheet = QStyleSheet.create({
  page: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 12,
    padding: 24,
    backgroundColor: DynamicColors.screenBackgroundGaryColor,
  },
  name: { fontSize: 17, fontWeight: '600', color: DynamicColors.titleTextColor },
  text: { fontSize: 15, lineHeight: 24, textAlign: 'center', color: DynamicColors.subTitleTextColor },
  button: { marginTop: 20, minWidth: 160 },
})
