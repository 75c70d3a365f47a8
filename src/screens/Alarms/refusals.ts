import type { Refusals } from '@/services/toast'

/** Texts for the codes with which the server refuses a contact. */
export const CONTACT_REFUSALS: Refusals = { 1300014: 'CONTACT_ALREADY_EXIST', 1300016: 'ADD_CONTACT_LIMIT' }
