import { ScrollView } from 'react-native'
import { HelpContentList } from '@/components/pictures/HelpContentList'

import { getTemplateConfig } from '@/config/templateConfig'

/** The company's description of itself, from the configuration. */
export default function AboutUs() {
  return (
    <ScrollView contentContainerStyle={{ flexGrow: 1 }}>
      <HelpContentList data={getTemplateConfig().aboutUs.content} />
    </ScrollView>
  )
}
