/*
 * Shows the store's homes as two cards, split by the owner flag, and asks the store for a fresh
 * list whenever the screen gains focus. The screen holds no list of its own: as an observer it
 * redraws when the store changes, so edits made on the pages opened from here appear after the
 * return. Rows lead to the settings of a home, and the two footer buttons lead to joining or
 * creating one.
 */
import { useFocusEffect } from '@react-navigation/native'
import { observer } from 'mobx-react'
import { useCallback } from 'react'
import { Image, type ImageSourcePropType, View } from 'react-native'
import { QButton } from '@/components/buttons/QButton'
import { LoadState } from '@/components/loading/LoadState'
import { Card, CardPage, Row } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { getFirstAreaDefaultName, getFirstAreaName } from '@/config/templateAccess'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import { getHomeName } from '@/services/homes/names'
import type { HomeRecord } from '@/services/rest/homes'
import { useStore } from '@/stores/context'
import { DarkStatusBar } from '@/theme/DarkStatusBar'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { homeSummary } from './homeTexts'

/** Lists the user's own homes and those they joined, with buttons to join or create another one. */
const HomeManager = observer(function HomeManager({ navigation }: ScreenProps) {
  const { homes, deviceList } = useStore()
  const styles = sheet.useDynamicStyle()
  const name = getFirstAreaName()

  // Runs on the first focus and on each return to the screen. The callback must keep its identity
  // between renders, because useFocusEffect runs again for a new function: without useCallback,
  // each refresh that redraws the screen would start the next one.
  useFocusEffect(
    useCallback(() => {
      // Set on focus and not just on mount, since another screen may have changed the bar in the
      // meantime.
      DarkStatusBar.setBarStyle('dark-content')
      // Not awaited, as a focus effect may return nothing but a cleanup function, not a promise.
      void homes.initUserHomeInfo()
    }, [homes]),
  )

  // An empty list yields false, which React skips, so no card appears with a title alone. The
  // comparison matters: a bare length of 0 would be rendered as a text node, which React Native
  // doesn't allow inside a View.
  const part = (title: string, list: HomeRecord[]) =>
    list.length > 0 && (
      <Card title={title}>
        {list.map((home) => (
          <Row
            key={home.id}
            {...testID(`HOME_${home.id}`)}
            isName
            label={getHomeName(home) || getFirstAreaDefaultName()}
            value={homeSummary(home, deviceList)}
            onPress={() => navigation.navigate('HomeEdit', { id: home.id })}
          />
        ))}
      </Card>
    )
  // The route name is both the target and the test id. The isOutlined flag sets the button's
  // primary prop and also the tint of icon and text, so the three can't drift apart.
  const way = (
    icon: ImageSourcePropType,
    text: string,
    isOutlined: boolean,
    route: 'JoinHome' | 'AddHome',
  ) => (
    <QButton
      {...testID(route)}
      primary={isOutlined}
      style={styles.way}
      text={
        <View style={styles.wayContent}>
          <Image source={icon} style={[styles.icon, isOutlined && styles.tintedIcon]} />
          <FontText style={[styles.wayText, isOutlined && styles.tinted]}>{text}</FontText>
        </View>
      }
      onPress={() => navigation.navigate(route)}
    />
  )
  // The load state appears only while the list is empty, so refreshing a filled list doesn't
  // replace it. An answered flag of undefined counts as loading, true as ready and false as
  // failed, and the same store action is handed over for loading again.
  return (
    <CardPage
      footer={
        <View style={styles.ways}>
          {way(
            require('@/assets/images/home/join.png'),
            translate('加入一个{{name}}', { name }),
            true,
            'JoinHome',
          )}
          {way(require('@/assets/images/add.png'), translate('CREATE_ROOM', { name }), false, 'AddHome')}
        </View>
      }
    >
      {!homes.data.length && (
        <LoadState
          of={{
            state: homes.answered === undefined ? 'loading' : homes.answered ? 'ready' : 'failed',
            load: homes.initUserHomeInfo,
          }}
        />
      )}
      {part(
        translate('MY_CREATE_HOMES', { name }),
        homes.data.filter(({ owner }) => owner),
      )}
      {part(
        translate('我加入的', { name }),
        homes.data.filter(({ owner }) => !owner),
      )}
    </CardPage>
  )
})

export default HomeManager

/**
 * The tinted entries come after the plain ones in the style arrays, so their colour replaces the
 * default one.
 */
const sheet = QStyleSheet.create({
  ways: { flexDirection: 'row', gap: 12 },
  way: { flex: 1, minWidth: 0, marginHorizontal: 0 },
  wayContent: { flexDirection: 'row', alignItems: 'center', gap: 6, paddingHorizontal: 12 },
  icon: { width: 14, height: 14, tintColor: DynamicColors.normalBackgroundColor },
  tintedIcon: { tintColor: DynamicColors.tintColor },
  wayText: { flexShrink: 1, fontSize: 14, lineHeight: 18, color: DynamicColors.normalBackgroundColor },
  tinted: { color: DynamicColors.tintColor },
})
