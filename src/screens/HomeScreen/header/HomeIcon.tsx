import { Picture } from '@/components/pictures/Picture'
import { isLoggedIn } from '@/config/globals'
import type { HomeRecord } from '@/services/rest/homes'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

/** Has one picture for the user's own homes and another for those they joined. */
export const HomeIcon = ({ home }: { home?: HomeRecord }) => (
  <Picture
    source={
      home && !home.owner && isLoggedIn()
        ? require('@/assets/images/home/home_icon_shared.png')
        : require('@/assets/images/home/home_icon_home.png')
    }
    style={sheet.useDynamicStyle().icon}
  />
)

const sheet = QStyleSheet.create({
  icon: { width: 17, height: 17, marginRight: 8, tintColor: DynamicColors.titleTextColor },
})
