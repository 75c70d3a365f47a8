import { ScrollView, useWindowDimensions } from 'react-native'
import { HelpContentList } from '@/components/HelpContentList'
import { HelpVideoPlayer } from '@/components/HelpVideoPlayer'
import { translate } from '@/config/i18n/translate'
import { DynamicColors } from '@/theme/kit'

const steps = [
  'WIDGET_HELP_CONTENT_1',
  'WIDGET_HELP_CONTENT_2',
  'WIDGET_HELP_CONTENT_3',
  'WIDGET_HELP_CONTENT_4',
  'WIDGET_HELP_CONTENT_5',
].map((text, id) => ({ id, text }))

/** How the app's widgets come to the phone's home screen. */
export default function WidgetHelp() {
  const { width } = useWindowDimensions()
  const backgroundColor = DynamicColors.screenBackgroundGaryColor.useDynamicValue()
  return (
    <ScrollView style={{ backgroundColor }}>
      <HelpVideoPlayer
        source={require('@/assets/clips/widget_help.mp4')}
        style={{ width, height: (width * 3) / 4 }}
      />
      <HelpContentList data={steps} />
    </ScrollView>
  )
}

WidgetHelp.navigationOptions = () => ({ title: translate('HOW_TO_ADD_WIDGET') })
