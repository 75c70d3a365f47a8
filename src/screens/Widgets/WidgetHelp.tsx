/*
 * Shows a help video across the full width of the window and the steps as a list below it.
 */
import { useWindowDimensions } from 'react-native'
import { BigTitleView, titleOnScroll } from '@/components/frames/BigTitleView'
import { HelpContentList } from '@/components/pictures/HelpContentList'
import { HelpVideoPlayer } from '@/components/pictures/HelpVideoPlayer'
import { type TextKey, translate } from '@/config/i18n/translate'
import { DynamicColors } from '@/theme/kit'

/**
 * The order here is the order of the list data, and a step's index becomes its `id`, starting at
 * 0.
 */
const STEPS: TextKey[] = [
  'WIDGET_HELP_CONTENT_1',
  'WIDGET_HELP_CONTENT_2',
  'WIDGET_HELP_CONTENT_3',
  'WIDGET_HELP_CONTENT_4',
  'WIDGET_HELP_CONTENT_5',
]

/** Explains how to add the app's widgets to the phone's home screen. */
export default function WidgetHelp() {
  // The hook rerenders the page when the window size changes, so the video stays at 4:3: a width
  // of 400 gives a height of 300.
  const { width } = useWindowDimensions()
  const backgroundColor = DynamicColors.navBarColor.useDynamicValue()
  return (
    <BigTitleView title={translate('HOW_TO_ADD_WIDGET')} style={{ backgroundColor }}>
      <HelpVideoPlayer
        source={require('@/assets/clips/widget_help.mp4')}
        style={{ width, height: (width * 3) / 4, marginBottom: 10 }}
      />
      <HelpContentList data={STEPS.map((text, id) => ({ id, text }))} />
    </BigTitleView>
  )
}

WidgetHelp.navigationOptions = titleOnScroll
