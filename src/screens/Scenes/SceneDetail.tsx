/*
 * Shows one scene from the shared store for reading or editing. The scene itself stays in
 * `scenes.detail`: the hooks for entries, saving and the Siri shortcut work beside this component,
 * and the observer draws the page again when the store changes. Conditions and results are first
 * turned into rows with the help of looked-up devices, addresses, scenes and contacts, then handed
 * to two task lists. Whether those lists can be edited depends on which callbacks they receive, so
 * rights are decided here.
 */
import { useFocusEffect } from '@react-navigation/native'
import { observer } from 'mobx-react'
import { useCallback, useEffect, useState } from 'react'
import { View } from 'react-native'
import Animated, { useAnimatedRef } from 'react-native-reanimated'
import { useHeaderButton } from '@/components/buttons/useHeaderButton'
import { PageBackgroundLayer } from '@/components/frames/PageBackgroundLayer'
import { useHome } from '@/components/hooks/useHome'
import { ActionSheet } from '@/components/layers/ActionSheet'
import { translate, translateAll } from '@/config/i18n/translate'
import { supportEmergencyContact } from '@/config/templateAccess'
import type { ScreenProps } from '@/screens/screenProps'
import { useStore } from '@/stores/context'
import { getCurrentHomeDevices } from '@/stores/scenes/homeDevices'
import { useDarkMode } from '@/theme/darkMode'
import { QStyleSheet } from '@/theme/kit'
import { drakColors, lightColors } from '@/theme/palettes'
import { spacing } from '@/theme/spacing'
import { SceneInfoItem } from './editor/SceneInfoItem'
import { SceneShortcutBar } from './editor/SceneShortcutBar'
import { SceneTaskList } from './editor/SceneTaskList'
import { getConditions, getResults } from './editor/sceneRows'
import { useAddresses } from './editor/useAddresses'
import { useEntries } from './editor/useEntries'
import { useSaving } from './editor/useSaving'
import { useSiriShortcut } from './editor/useSiriShortcut'

/**
 * Colours the header button only while it offers DELETE; SAVE passes undefined instead.
 */
const DANGER = '#f64f4f'

/** Shows the conditions and results of `scenes.detail`; the home's owner can edit them. */
const SceneDetail = observer(function SceneDetail({ navigation }: ScreenProps) {
  const stores = useStore()
  const { homes, scenes, contact } = stores
  const styles = sheet.useDynamicStyle()
  const theme = useDarkMode() ? drakColors : lightColors
  // Held in state without a setter, so the page keeps the home it was opened in even if
  // `homes.current` changes while it is open.
  const [homeId] = useState(homes.current)
  // Closes the page if the home is deleted.
  useHome(homeId)
  const page = useAnimatedRef<Animated.ScrollView>()
  const { id, conditions, results, also, hasChange = false } = scenes.detail
  // Only the first condition is looked at. With no conditions the optional chaining gives
  // undefined, so an empty scene counts as not manual.
  const isManual = conditions[0]?.type === 'COMPLETE_MANUALLY'
  const isOwner = homes.checkHomeOwner(false)

  const siri = useSiriShortcut(homeId)
  const entries = useEntries({ navigation })
  // One callback serves both labels of the header button below. With changes it reads SAVE;
  // without them it reads DELETE, but only if the scene has an id. A scene without id or changes
  // gets `false` as its label, as does anyone who isn't the owner.
  const [finish, isFinishing] = useSaving(homeId, siri.canAdd)
  useHeaderButton(
    hasChange ? 'SAVE' : 'DELETE',
    isOwner && (hasChange || Boolean(id)) && translate(hasChange ? 'SAVE' : 'DELETE'),
    finish,
    true,
    hasChange ? undefined : DANGER,
  )
  // Turns off the swipe back while there are unsaved changes, and on again once `hasChange` is
  // false.
  useEffect(() => navigation.setOptions({ gestureEnabled: !hasChange }), [navigation, hasChange])
  useFocusEffect(
    useCallback(() => {
      // Runs at each focus, not just on mounting, so contacts are requested again on return from
      // another page. The `useCallback` around it matters: a new function on each render would
      // start the effect again each time.
      if (supportEmergencyContact()) void contact.getContactList(homeId)
    }, [contact, homeId]),
  )

  // `useAddresses` is a hook called inside this literal, so the object must be built on every
  // render and never after an early return.
  const references = {
    devices: getCurrentHomeDevices(stores),
    addresses: useAddresses(conditions),
    manualScenes: scenes.manualData,
    contacts: contact.data,
    theme,
  }
  // Used as the title only from two conditions on. The sheet at the end must keep the matching
  // order: index 0 answers false (any), 1 answers true (all), and 2, CANCEL, falls outside the
  // array and answers undefined.
  const relation = also ? 'WHEN_ALL_CONDITIONS_ARE_MET' : 'WHEN_ANY_CONDITION_IS_SATISFIED'
  const explainRights = () => void homes.checkHomeOwner()
  // The owner of a manual scene can still edit its results, but the conditions list gets no
  // callbacks to add, open or delete.
  const canSetConditions = isOwner && !isManual
  return (
    <View style={{ flex: 1 }}>
      <PageBackgroundLayer />
      <Animated.ScrollView
        ref={page}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={styles.content}
      >
        {/* Not editable while the scene is being saved: what is typed then would be lost. */}
        <SceneInfoItem editable={isOwner && !isFinishing} onPress={explainRights} />
        <SceneTaskList
          id="CONDITION"
          titleIcon="list"
          title={translate(conditions.length > 1 ? relation : 'WHEN_METTING_THE_CONDITIONS')}
          onTitlePress={isOwner && conditions.length > 1 ? entries.askRelation : undefined}
          list={getConditions(conditions, references)}
          onItemPress={explainRights}
          {...(canSetConditions && {
            onAdd: entries.addCondition,
            onPress: entries.openCondition,
            onDelete: entries.deleteCondition,
          })}
        />
        <SceneTaskList
          id="RESULT"
          titleIcon="chevrons-down"
          title={translate('THE_FOLLOWING_RESULTS_WILL_BE_IMPLEMENTED')}
          list={getResults(results, references)}
          onItemPress={explainRights}
          scrollableRef={page}
          {...(isOwner && {
            onAdd: entries.addResult,
            onPress: entries.openResult,
            onDelete: entries.deleteResult,
            onMove: scenes.resultMove,
          })}
        />
      </Animated.ScrollView>
      {isManual && <SceneShortcutBar siri={siri} />}
      <ActionSheet
        visible={Boolean(entries.asking)}
        entries={translateAll(['WHEN_ANY_CONDITION_IS_SATISFIED', 'WHEN_ALL_CONDITIONS_ARE_MET', 'CANCEL'])}
        onPress={(index) => entries.answerRelation([false, true][index])}
      />
    </View>
  )
})

export default SceneDetail

const sheet = QStyleSheet.create({
  content: { padding: spacing.side, paddingBottom: 40, gap: spacing.gap },
})
