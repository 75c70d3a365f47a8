/*
 * Shows the state of the app's update as text and checks for a new version on a tap. Text and tap
 * both read three flags of the `upgrade` store: a download under way, a newer version, and a check
 * that got an answer. The row is an observer, so the text follows the download's progress.
 */
import { observer } from 'mobx-react'
import type { ReactNode } from 'react'
import { View } from 'react-native'
import { useTask } from '@/components/hooks/useTask'
import { Row } from '@/components/rows/Card'
import { globals } from '@/config/globals'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { Toast, whileLoading } from '@/services/toast'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'

/** Milliseconds before the loading box appears: for a quick answer the row's own press effect is enough. */
const LOADING_BOX_DELAY = 500

/** Shows whether there is a newer version; a tap checks again. */
export const UpdateRow = observer(function UpdateRow({ icon }: { icon: ReactNode }) {
  const { upgrade } = useStore()
  const styles = sheet.useDynamicStyle()
  // While a download runs, the tap skips the check and shows `upgradeModel` at once. Otherwise the
  // flags are read after the check has finished, so they tell its result; without an answer, the
  // tap reports a failure.
  const [check] = useTask(async () => {
    if (!upgrade.backstageLoad) await whileLoading(upgrade.checkUpgrade(), '', LOADING_BOX_DELAY)
    if (upgrade.backstageLoad || upgrade.isNeedUpgrade) globals.upgradeModel?.show()
    else if (upgrade.isAnswered) Toast.info(translate('ALREADY_LATEST_VERSION'))
    else Toast.error(translate('LOAD_FAILED_PLS_RETRY'))
  })

  // The order counts: a running download goes before the offer of the new version. With none of
  // the flags set, the text is empty.
  function state() {
    if (upgrade.backstageLoad) return translate('DOWNLOADING') + upgrade.upgradeProgress
    if (upgrade.isNeedUpgrade) return translate('已有新版本发布，立即更新')
    return upgrade.isAnswered ? translate('ALREADY_LATEST_VERSION') : ''
  }
  const isNewest = upgrade.isAnswered && !upgrade.backstageLoad && !upgrade.isNeedUpgrade
  return (
    <Row {...testID('CHECK_UPGRADE')} icon={icon} label={translate('CHECK_UPGRADE')} isWide onPress={check}>
      <View style={styles.state}>
        <FontText numberOfLines={upgrade.backstageLoad ? 1 : undefined} style={styles.text}>
          {state()}
        </FontText>
        {isNewest && <View style={styles.dot} />}
      </View>
    </Row>
  )
})

const sheet = QStyleSheet.create({
  state: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: 6 },
  text: {
    flexShrink: 1,
    fontSize: 14,
    lineHeight: 20,
    textAlign: 'right',
    color: DynamicColors.subTitleTextColor,
  },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: DynamicColors.notifiColor },
})
