/*
 * Renders the help content of the platform in the store's `auth`, so a platform has to be selected
 * there before the page opens.
 */
import { observer } from 'mobx-react'
import { ScrollView } from 'react-native'
import { HelpContentList } from '@/components/pictures/HelpContentList'

import { useStore } from '@/stores/context'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

/** Explains how to link the selected voice platform with the appliances. */
const VoicePlatformHelp = observer(function VoicePlatformHelp() {
  // An entry without `content` gives the list an empty array.
  const { content = [] } = useStore().voicePlatform.auth
  return (
    <ScrollView style={sheet.useDynamicStyle().page}>
      <HelpContentList data={content} />
    </ScrollView>
  )
})

export default VoicePlatformHelp

const sheet = QStyleSheet.create({
  page: { flex: 1, backgroundColor: DynamicColors.screenBackgroundGaryColor },
})
