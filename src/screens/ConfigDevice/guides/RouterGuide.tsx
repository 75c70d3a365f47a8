import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { Image } from 'react-native'
import { CardPage } from '@/components/rows/Card'
import { loadLanguage, translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { RenameWarning } from './RenameWarning'
import { pictureShape, routerGuideContent, routerMakers } from './routerGuides'

const nameOf = (route: ScreenProps<{ name: string }>['route']) => route.params?.name ?? ''

/** Guide to one maker's routers. It is in Chinese or English only, like the routers' own pages. */
const RouterGuide = observer(function RouterGuide({ route }: ScreenProps<{ name: string }>) {
  const styles = sheet.useDynamicStyle()
  const { key } = useStore().language
  const locale = key.includes('zh') ? 'zh' : 'en'
  const [loaded, setLoaded] = useState('')
  useEffect(() => void loadLanguage(locale).then(() => setLoaded(locale)), [locale])
  const name = nameOf(route)
  if (loaded !== locale) return <CardPage>{null}</CardPage>

  const { content = [] } = routerGuideContent(name, key)
  return (
    <CardPage>
      <FontText style={styles.title}>{translate('CONFIG_COMMON_TITLE', { locale })}</FontText>
      {content.map(({ text, image }, index) =>
        image ? (
          <Image
            key={index}
            accessible={false}
            source={image}
            style={[styles.picture, { aspectRatio: 1 / pictureShape(name) }]}
          />
        ) : (
          <FontText key={index} style={styles.text}>
            {text}
          </FontText>
        ),
      )}
      <RenameWarning locale={locale} />
    </CardPage>
  )
})

export default Object.assign(RouterGuide, {
  navigationOptions: ({ route }: Pick<ScreenProps<{ name: string }>, 'route'>) => {
    const name = routerMakers.find((maker) => maker === nameOf(route))
    return { title: name && translate('NAME_ROUTER_SETTING', { name: translate(name) }) }
  },
})

const sheet = QStyleSheet.create({
  title: { fontSize: 17, lineHeight: 25, fontWeight: '600', color: DynamicColors.titleTextColor },
  text: { marginTop: 4, fontSize: 15, lineHeight: 23, color: DynamicColors.titleTextColor },
  picture: {
    width: '100%',
    height: 'auto',
    maxWidth: 480,
    borderRadius: 12,
    boxShadow: '0px 4px 16px rgba(60, 40, 20, 0.08)',
  },
})
