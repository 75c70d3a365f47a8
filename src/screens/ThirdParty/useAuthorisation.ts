import { useEffect, useRef, useState } from 'react'
import { useLatest } from '@/components/hooks/useLatest'
import { getAppIDInfo } from '@/config/templateAccess'
import { appLife } from '@/platform/appLife'
import { queryText } from '@/services/request/path'
import { SecureStore } from '@/services/secureStore'
import { ServiceManager } from '@/services/serviceManager'
import { readReturnLink } from './returnLink'

async function addressFor(manufacturerId: string | number | undefined) {
  const query = queryText({
    appid: getAppIDInfo().appId,
    uid: await SecureStore.getItem('uid'),
    manufacturerId,
  })
  return `${await ServiceManager.getOAuthUrl()}oauth/connector/auth?${query}`
}

/**
 * Opens a maker's log-in page in the phone's browser and takes the answer from its link. The link and the return to
 * the app may come in either order: a return without a link counts as refused until a link says otherwise.
 */
export function useAuthorisation(
  manufacturerId: string | number | undefined,
  onGranted: (mUserId: string) => void,
) {
  const [hasFailed, setFailed] = useState(false)
  const granted = useLatest(onGranted)
  const login = useRef({ awaitsLink: false, awaitsReturn: false, hasLeft: false }).current

  /** Prepared before the tap: browsers only open a new page directly after one. */
  const address = useRef('')
  useEffect(() => {
    addressFor(manufacturerId).then((found) => {
      address.current = found
    }, console.warn)
  }, [manufacturerId])

  useEffect(() => {
    const stops = [
      appLife.onLink((link) => {
        const answer = login.awaitsLink && readReturnLink(link)
        if (!answer) return
        Object.assign(login, { awaitsLink: false, awaitsReturn: false })
        if (answer.isGranted) granted.current(answer.mUserId)
        else setFailed(true)
      }),
      appLife.onStateChange((state) => {
        if (state !== 'active') login.hasLeft = true
        else if (login.awaitsReturn && login.hasLeft) {
          login.awaitsReturn = false
          setFailed(true)
        }
      }),
    ]
    return () => {
      for (const stop of stops) stop()
    }
  }, [])

  const start = async () => {
    const before = { ...login }
    Object.assign(login, { awaitsLink: true, awaitsReturn: true, hasLeft: false })
    const isOpen = await appLife.openLink(address.current || (await addressFor(manufacturerId)))
    // The page couldn't be opened: no link can be its answer.
    if (!isOpen) Object.assign(login, before)
  }
  return { hasFailed, start }
}
