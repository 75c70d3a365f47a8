/** Why a contact isn't taken, by the code of the answer. */
import type { Refusals } from '@/services/toast'

export const CONTACT_REFUSALS: Refusals = { 1300014: 'CONTACT_ALREADY_EXIST', 1300016: 'ADD_CONTACT_LIMIT' }
