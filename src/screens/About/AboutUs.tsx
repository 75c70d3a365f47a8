import { useState } from 'react'
import { ScrollView } from 'react-native'
import { HelpContentList } from '@/components/HelpContentList'
import { translate } from '@/config/i18n/translate'
import { getTemplateConfig } from '@/config/templateConfig'

/** What the makers say of themselves. */
export default function AboutUs() {
  const [content] = useState(() => getTemplateConfig().aboutUs.content)
  return (
    <ScrollView contentContainerStyle={{ flexGrow: 1 }}>
      <HelpContentList data={content} />
    </ScrollView>
  )
}

AboutUs.navigationOptions = () => ({ title: translate('ABOUT_US') })
