import { observer } from 'mobx-react'
import { type ComponentType, useRef } from 'react'
import { LoadState } from '@/components/loading/LoadState'
import { useLoad } from '@/components/loading/useLoad'
import { useStore } from '@/stores/context'

/** Wraps a page that needs the user's profile: it shows once the profile has loaded. */
export function withProfile<P extends object>(Page: ComponentType<P>) {
  return observer(function OfProfile(props: P) {
    const { userState } = useStore()
    // Stays true: a log-out empties the profile while the page is still closing.
    const isOpen = useRef(false)
    isOpen.current ||= userState.isKnown
    const profile = useLoad(userState.getUserInfo, isOpen.current ? null : '')
    return isOpen.current ? <Page {...props} /> : <LoadState of={profile} />
  })
}
