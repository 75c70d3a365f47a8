/*
 * Offers two genders on the shared `ChoicePage`, marks the stored one and turns a choice into a
 * change of `gender`.
 */
import { observer } from 'mobx-react'

import { useStore } from '@/stores/context'
import { ChoicePage } from './ChoicePage'
import type { ProfileOption } from './profileTexts'
import { withProfile } from './withProfile'

const GENDER_DATA: ProfileOption[] = [
  { key: 'MALE', value: 1 },
  { key: 'FEMALE', value: 2 },
]

const ChangeGender = observer(function ChangeGender() {
  const { gender } = useStore().userState.userInfo
  // A stored value other than 1 or 2 marks neither option.
  return (
    <ChoicePage
      options={GENDER_DATA}
      isChosen={(value) => value === gender}
      changes={(value) => ({ gender: value })}
    />
  )
})

export default withProfile(ChangeGender)
