import { observer } from 'mobx-react'
import { type ComponentType, useRef } from 'react'
import { LoadState } from '@/components/loading/LoadState'
import { useLoad } from '@/components/loading/useLoad'
import { useStores } from '@/stores/context'

/** A page that says or does something by the profile: it opens once the server has told it. */
export function withProfile<P extends object>(Page: ComponentType<P>) {
  return observer(function OfProfile(props: P) {
    const { userState } = useStores()
    // The end of the session empties the profile while the page still leaves.
    const isOpen = useRef(false)
    isOpen.current ||= userState.isKnown
    const profile = useLoad(userState.getUserInfo, isOpen.current ? null : '')
    return isOpen.current ? <Page {...props} /> : <LoadState of={profile} />
  })
}
