/*
 * Answers from the simulated phone's settings; `check` wraps a status that is read synchronously
 * in a promise.
 */
import { ask, statusOf } from '../browser/systemSettings'
import type { Permissions } from './types'

export const permissions: Permissions = {
  check: async (permission) => statusOf(permission),
  request: ask,
}
