import { type ReactNode, useState } from 'react'
import { View } from 'react-native'
import { actionColour, Card, CardPage, Row } from '@/components/Card'
import { EmptyStateView } from '@/components/EmptyStateView'
import { PageBackgroundLayer } from '@/components/PageBackgroundLayer'
import { Picture } from '@/components/Picture'
import { PlainTextInput } from '@/components/PlainTextInput'
import { DeviceIcon } from '@/components/SvgPicture'
import { TextButton } from '@/components/TextButton'
import { translate } from '@/config/i18n/translate'
import type { IProduct } from '@/config/products/types'
import { testID } from '@/config/utils/phone'
import { useStores } from '@/stores/context'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { rhythm } from '@/theme/rhythm'
import { findProducts, type Section } from './catalogue'

interface Props {
  sections: Section[]
  /** Offered when nothing fits. */
  otherWay: ReactNode
  onPress: (product: IProduct) => void
  onCancel: () => void
}

/** Finds an appliance of the catalogue by its name or its kind. */
export function ProductSearch({ sections, otherWay, onPress, onCancel }: Props) {
  const { language } = useStores()
  const styles = sheet.useDynamicStyle()
  const [typed, setTyped] = useState('')
  const found = findProducts(sections, typed, language.key)
  const hint = translate('请输入产品名称或型号搜索使用指南')
  return (
    <View style={styles.page}>
      <PageBackgroundLayer />
      <View style={styles.bar}>
        <View style={styles.field}>
          <Picture source={require('@/assets/images/icon_search.png')} style={styles.icon} />
          <PlainTextInput
            autoFocus
            {...testID('SEARCH_TEXT')}
            accessibilityLabel={hint}
            placeholder={hint}
            placeholderTextColor={pale.useDynamicValue()}
            returnKeyType="search"
            value={typed}
            onChangeText={setTyped}
            style={styles.input}
          />
        </View>
        <TextButton style={styles.cancel} textStyle={styles.cancelText} onPress={onCancel}>
          {translate('取消')}
        </TextButton>
      </View>
      <CardPage isForm>
        {found.length > 0 && (
          <Card>
            {found.map(({ product, name, kind }) => (
              <Row
                key={String(product.productKey)}
                {...testID('PRODUCT')}
                label={name}
                note={kind}
                icon={<DeviceIcon source={{ uri: product.icon }} style={styles.picture} />}
                onPress={() => onPress(product)}
              />
            ))}
          </Card>
        )}
        {!!typed.trim() && !found.length && (
          <>
            <EmptyStateView text1={translate('未找到相关产品')} style={styles.nothing} />
            {otherWay}
          </>
        )}
      </CardPage>
    </View>
  )
}

const pale = new QDynamicValue('#737478', '#999')

const sheet = QStyleSheet.create({
  page: { flex: 1 },
  bar: { flexDirection: 'row', alignItems: 'center', paddingLeft: rhythm.side, paddingTop: 4 },
  field: {
    flex: 1,
    minWidth: 0,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
    borderRadius: 22,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  icon: { width: 20, height: 20 },
  input: { flex: 1, minWidth: 0, height: 44, fontSize: 15, color: DynamicColors.titleTextColor },
  cancel: { minHeight: 44, justifyContent: 'center', paddingHorizontal: rhythm.side },
  cancelText: { fontSize: 16, color: actionColour },
  picture: { width: 50, height: 50 },
  nothing: { paddingTop: 40, paddingBottom: 20 },
})
