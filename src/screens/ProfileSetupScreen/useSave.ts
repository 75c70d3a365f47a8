import { useNavigation } from '@react-navigation/native'
import { useRef, useState } from 'react'
import type { RequestResult } from '@/services/request/types'
import { Toast } from '@/services/toast'

/** Saves one thing at a time. Whoever has left the pages meanwhile hears no more of it. */
export function useSave() {
  const navigation = useNavigation()
  const busy = useRef(false)
  const [saving, setSaving] = useState(false)

  async function save(call: () => Promise<RequestResult>, then: () => void) {
    if (busy.current) return
    busy.current = true
    setSaving(true)
    const answer = await call().catch(() => undefined)
    busy.current = false
    setSaving(false)
    if (!navigation.isFocused()) return
    if (answer?.success) then()
    else Toast.error(answer?.message || '保存失败，请重试')
  }
  return { saving, save }
}
