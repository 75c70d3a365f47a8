/*
 * Picks the icon beside a home's name by who owns the home.
 */
import { Picture } from '@/components/pictures/Picture'
import { isLoggedIn } from '@/config/globals'
import type { HomeRecord } from '@/services/rest/homes'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

/** Has one picture for the user's own homes and another for those they joined. */
export function HomeIcon({ home }: { home?: HomeRecord }) {
  const styles = sheet.useDynamicStyle()
  // The joined picture needs a known home, no ownership and a logged-in user; in the other cases,
  // such as before the homes have loaded, the own one shows.
  return home && !home.owner && isLoggedIn() ? (
    <Picture source={require('@/assets/images/home/home_icon_shared.png')} style={styles.joined} />
  ) : (
    <Picture source={require('@/assets/images/home/home_icon_home.png')} style={styles.own} />
  )
}

/**
 * Width and margin add up to 25 in both styles, 17 + 8 and 19 + 6, so names in a list start at the
 * same position.
 */
const sheet = QStyleSheet.create({
  own: { width: 17, height: 17, marginRight: 8, tintColor: DynamicColors.titleTextColor },
  joined: { width: 19, height: 19, marginRight: 6, tintColor: DynamicColors.titleTextColor },
})
