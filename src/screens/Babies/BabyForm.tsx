/*
 * Holds the typed values of a baby's profile and hands them to `onSave` once they pass the checks;
 * sending them is the caller's part. `profileOf` turns a record, or nothing, into starting values,
 * which are copied into one state per field. From then on the picture, name, gender and birthday
 * change only this state. The day picker stands beside the page and opens through `isPicking`.
 */
import dayjs, { type Dayjs } from 'dayjs'
import { type ReactNode, useState } from 'react'
import { FormSubmitButton } from '@/components/forms/FormSubmitButton'
import { CalendarIcon } from '@/components/pictures/CalendarIcon'
import { Card, CardPage, Field, Row } from '@/components/rows/Card'
import { DayPicker } from '@/components/wheels/DayPicker'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { BabyFields } from '@/services/rest/babies'
import type { BabyRecord } from '@/services/rest/feeding'
import { Toast } from '@/services/toast'
import { useStore } from '@/stores/context'
import { TINT_COLOR } from '@/theme/palettes'
import { BabyAvatarPicker } from './BabyAvatarPicker'
import { BabyGenderSwitch, BOY } from './BabyGenderSwitch'

/**
 * The birthday stays a Dayjs object here, which may be invalid while none is chosen; callers
 * format it when they send it.
 */
export type BabyProfile = Omit<BabyFields, 'birthday'> & { birthday: Dayjs }

/** The form's initial values. */
export const profileOf = (baby?: BabyRecord): BabyProfile => ({
  name: baby?.name ?? '',
  avatar: baby?.avatar ?? '',
  gender: baby?.gender || BOY,
  birthday: dayjs(baby?.birthday || ''),
})

interface Props {
  baby?: BabyRecord
  isSending: boolean
  /**
   * Gets a trimmed, non-empty name and a valid birthday; `save` stops before this call otherwise.
   */
  onSave: (baby: BabyProfile) => void
  /** Shown below the save button. */
  children?: ReactNode
}

/** Form for a baby's profile. If `baby` changes later, the typed values stay. */
export function BabyForm({ baby, isSending, onSave, children }: Props) {
  const { appState } = useStore()
  const [initial] = useState(() => profileOf(baby))
  const [name, setName] = useState(initial.name)
  // A result of the image picker without a `url` leaves this value as it was.
  const [avatar, setAvatar] = useState(initial.avatar)
  const [gender, setGender] = useState(initial.gender)
  const [birthday, setBirthday] = useState(initial.birthday)
  const [isPicking, setPicking] = useState(false)

  // Checks the name first and shows one message at a time: a name of blanks counts as missing, and
  // an invalid birthday stops the save too.
  const save = () => {
    if (!name.trim()) return Toast.error(translate('请输入宝宝昵称'))
    if (!birthday.isValid()) return Toast.error(translate('请选择宝宝生日'))
    onSave({ name: name.trim(), avatar, gender, birthday })
  }
  // Upper limit of the picker unless the birthday is later: with a birthday three weeks ahead,
  // that day is the limit, so the range still contains it. An invalid birthday is not after now,
  // so the limit is today then.
  const now = new Date()
  return (
    <>
      <CardPage
        isForm
        footer={
          <>
            <FormSubmitButton
              testId="SAVE"
              title={translate('SAVE')}
              isLoading={isSending}
              style={{ marginTop: 8, marginBottom: 12, backgroundColor: TINT_COLOR }}
              onPress={save}
            />
            {children}
          </>
        }
      >
        <BabyAvatarPicker
          baby={{ avatar, gender }}
          onPress={() => appState.showImagePicker(({ url }) => url && setAvatar(url))}
        />
        <Card>
          <Field
            label={translate('宝宝昵称')}
            placeholder={translate('请输入宝宝昵称')}
            value={name}
            onChangeText={setName}
            maxLength={20}
          />
          <Row
            label={translate('宝宝性别')}
            below={<BabyGenderSwitch value={gender} onChange={setGender} />}
          />
          <Row
            {...testID('BIRTHDAY')}
            label={translate('宝宝生日')}
            value={birthday.isValid() ? birthday.format('YYYY-MM-DD') : ''}
            placeholder={translate('请选择宝宝生日')}
            mark={<CalendarIcon />}
            onPress={() => setPicking(true)}
          />
        </Card>
      </CardPage>
      <DayPicker
        visible={isPicking}
        title={translate('选择宝宝生日')}
        day={birthday.toDate()}
        earliest={new Date(1990, 0, 1)}
        // An expected baby's date of birth lies in the future.
        latest={birthday.isAfter(now) ? birthday.toDate() : now}
        onPick={(day) => setBirthday(dayjs(day))}
        onClose={() => setPicking(false)}
      />
    </>
  )
}
