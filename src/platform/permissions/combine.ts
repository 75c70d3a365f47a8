import type { PermissionStatus } from './types'

const RANK: PermissionStatus[] = ['unavailable', 'granted', 'limited', 'denied', 'blocked']

/** One status for several permissions that are needed together: the least favourable. */
export const combine = (statuses: PermissionStatus[]): PermissionStatus =>
  statuses.reduce(
    (worst, status) => (RANK.indexOf(status) > RANK.indexOf(worst) ? status : worst),
    'unavailable',
  )
