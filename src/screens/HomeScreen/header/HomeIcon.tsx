import { Picture } from '@/components/pictures/Picture'
import { globals } from '@/config/globals'
import type { HomeRecord } from '@/services/rest/homes'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

/** Tells a home of the user's own from one that others let them into. */
export const HomeIcon = ({ home }: { home?: HomeRecord }) => (
  <Picture
    source={
      home && !home.owner && !globals.isAnonymous
        ? require('@/assets/images/home/home_icon_shared.png')
        : require('@/assets/images/home/home_icon_home.png')
    }
    style={sheet.useDynamicStyle().icon}
  />
)

const sheet = QStyleSheet.create({
  icon: { width: 17, height: 17, marginRight: 8, tintColor: DynamicColors.titleTextColor },
})
