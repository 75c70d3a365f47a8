/*
 * Exports the panel that the shared pump module makes for `pumpK8`.
 */
import { otherPump } from '../shared/otherPump.tsx'

export default otherPump('pumpK8')
