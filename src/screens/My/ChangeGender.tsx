import { observer } from 'mobx-react'
import { translate } from '@/config/i18n/translate'
import { useStores } from '@/stores/context'
import { ChoicePage } from './ChoicePage'
import { withProfile } from './withProfile'

const GENDER_DATA = { MALE: 1, FEMALE: 2 }
const OPTIONS = Object.entries(GENDER_DATA).map(([key, value]) => ({ key, value }))

const ChangeGender = observer(function ChangeGender() {
  const { gender } = useStores().userState.userInfo
  return (
    <ChoicePage
      options={OPTIONS}
      isChosen={(value) => value === gender}
      changes={(value) => ({ gender: value })}
    />
  )
})

export default Object.assign(withProfile(ChangeGender), {
  navigationOptions: () => ({ title: translate('GENDER') }),
})
