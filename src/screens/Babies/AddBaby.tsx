/*
 * Shows the baby form without a baby and sends what it saves as a new profile, with the birthday
 * as text down to the second.
 */
import { addBaby } from '@/services/rest/babies'
import { BabyForm } from './BabyForm'
import { useBabySubmit } from './useBabySubmit'

export default function AddBaby() {
  const [send, isSending] = useBabySubmit()
  return (
    <BabyForm
      isSending={isSending}
      onSave={({ birthday, ...baby }) =>
        send(() => addBaby({ ...baby, birthday: birthday.format('YYYY-MM-DD HH:mm:ss') }), {
          done: '添加成功',
          failed: '添加失败',
        })
      }
    />
  )
}
