/*
 * Small predicates that combine into the check of a request body, and two readers that apply one
 * to a call's JSON. A handler builds its check with shape, listOf and optional, passes it to bare
 * or enveloped, and gets the data back or ends the call with a 400 refusal.
 */
import { type Call, Refusal } from '../http.ts'

type Check = (value: unknown) => boolean

export const isNumber: Check = (value) => typeof value === 'number' && Number.isFinite(value)
/** Millilitres or seconds. */
export const isAmount: Check = (value) => isNumber(value) && (value as number) >= 0
export const isText: Check = (value) => typeof value === 'string'
export const isDay: Check = (value) => isText(value) && /^\d{4}(-\d\d){2}$/.test(value as string)
export const isMoment: Check = (value) =>
  isText(value) && /^\d{4}(-\d\d){2} \d\d(:\d\d){2}$/.test(value as string)
export const optional =
  (check: Check): Check =>
  (value) =>
    value === undefined || check(value)
export const listOf =
  (check: Check): Check =>
  (value) =>
    Array.isArray(value) && value.every(check)
/**
 * Fields that aren't named here are ignored, and a missing one reaches its check as undefined,
 * which is what optional accepts.
 */
export const shape =
  (fields: Record<string, Check>): Check =>
  (value) =>
    typeof value === 'object' &&
    value !== null &&
    Object.entries(fields).every(([name, check]) => check((value as Record<string, unknown>)[name]))

/**
 * Reads the body of a call that accepts only one form, with the envelope or without; ends the call when it is wrong.
 */
async function read(c: Call, isEnveloped: boolean, check: Check): Promise<any> {
  // A body that can't be parsed goes on as undefined, so the checks below decide about it instead
  // of an exception.
  const body: any = await c.req.json().catch(() => undefined)
  const hasEnvelope = shape({ appKey: isText, version: isText })(body)
  const data = isEnveloped ? body?.data : body
  // The envelope has to match in both directions: bare also refuses a body that has text in both
  // appKey and version, whatever its check would say.
  if (hasEnvelope !== isEnveloped || !check(data)) throw new Refusal(400, '请求格式不正确')
  return data
}
export const enveloped = (c: Call, check: Check) => read(c, true, check)
export const bare = (c: Call, check: Check) => read(c, false, check)
