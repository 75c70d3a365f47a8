import { useState } from 'react'
import { babyAdder } from '@/services/babies/adders'
import { BabyForm } from './BabyForm'
import { useSending } from './useSending'

/** A new baby, with a picture if there is one. */
export default function AddBaby() {
  const [send, isSending] = useSending()
  const [add] = useState(babyAdder)
  return (
    <BabyForm
      isSending={isSending}
      onSave={({ birthday, ...baby }) =>
        send(() => add({ ...baby, birthday: birthday.format('YYYY-MM-DD HH:mm:ss') }), {
          done: '添加成功',
          failed: '添加失败',
        })
      }
    />
  )
}
