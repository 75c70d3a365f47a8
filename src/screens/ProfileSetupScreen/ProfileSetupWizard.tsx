/*
 * Runs the three pages of the profile setup inside one screen, with `subStep` deciding which is
 * mounted. Because a page loses its own state when it is left, whatever must outlive it is held
 * here: the saved profile, the baby's status and the mode of the last page. Pages report through
 * callbacks, which store their result first and then move on, while the header's back button walks
 * the same path in reverse.
 */
import { useFocusEffect } from '@react-navigation/native'
import { useCallback, useState } from 'react'
import { StatusBar, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { resetToMain } from '@/services/account/profileSetupGate'
import type { ProfileBody } from '@/services/account/types'
import { DarkModeProvider } from '@/theme/darkMode'
import { BabyStatus, type Status, type StatusResult } from './BabyStatus'
import { Header } from './Header'
import { colours } from './look'
import { ProfileSetupBabyInfo } from './ProfileSetupBabyInfo'
import { ProfileSetupPersonalInfo } from './ProfileSetupPersonalInfo'

/** Shown once to a new account: asks about the user, whether the baby is born, and about the baby. */
export default function ProfileSetupWizard({
  navigation,
  route,
}: ScreenProps<{ profile: Partial<ProfileBody> }>) {
  const { top, bottom } = useSafeAreaInsets()
  const [subStep, setSubStep] = useState(1)
  // Starts with the route's profile and is replaced by the saved one, so going back to page 1
  // shows what was saved last.
  const [profile, setProfile] = useState(route.params?.profile)
  const [babyStatus, setBabyStatus] = useState<Status>()
  const [babyMode, setBabyMode] = useState<'born' | 'pregnant'>('born')

  // Repeated on each focus, since another screen may have changed the bar; dark text suits the
  // page, which stays light in dark mode.
  useFocusEffect(useCallback(() => StatusBar.setBarStyle('dark-content'), []))

  // Forgets the status, so page 2 starts without a choice next time.
  const toPerson = () => {
    setBabyStatus(undefined)
    setSubStep(1)
  }
  // On page 1 this leaves the screen. From page 3 the status is kept, so page 2 can show the
  // earlier choice.
  const goBack = () => {
    if (subStep === 1) navigation.goBack()
    else if (subStep === 2) toPerson()
    else setSubStep(2)
  }
  const next = (result: StatusResult) => {
    // Without a baby there is nothing to ask on page 3, so the wizard ends here.
    if (result.outcome === 'trying') return resetToMain()
    setBabyMode(result.mode)
    setBabyStatus(result.babyStatus)
    setSubStep(3)
  }

  return (
    <DarkModeProvider mode="light">
      <View style={{ flex: 1, paddingTop: top, paddingBottom: bottom, backgroundColor: colours.page }}>
        <Header
          navigation={{ goBack }}
          // Without a baby yet (3: trying to conceive) the second page is the last.
          step={subStep === 2 && babyStatus === 3 ? 3 : subStep}
          rightLabel={translate(subStep === 3 ? '完善宝宝信息' : '完善个人信息')}
          hideBack={subStep === 1}
        />
        {subStep === 1 && (
          <ProfileSetupPersonalInfo
            initialProfile={profile}
            onEmbeddedComplete={(saved) => {
              setProfile(saved)
              setBabyStatus(undefined)
              setSubStep(2)
            }}
          />
        )}
        {subStep === 2 && (
          <BabyStatus
            initialBabyStatus={babyStatus}
            onBabyStatusChange={setBabyStatus}
            onEmbeddedPrev={toPerson}
            onEmbeddedNext={next}
          />
        )}
        {subStep === 3 && <ProfileSetupBabyInfo embeddedMode={babyMode} />}
      </View>
    </DarkModeProvider>
  )
}
