const STEPS: Record<string, 1 | 2> = {
  QEN_CONNECT_SUCCESS: 1,
  QEN_CONFIG_SEND_SUCCESS: 1,
  QEN_CONFIG_RECV_SUCCESS: 1,
  QEN_CONFIG_SUCCESS: 2,
  QEN_ROUTER_CONNECT_RESULT: 2,
}

interface SdkEvent {
  event?: string
  type?: string
  code?: unknown
}

const record = (value: unknown): SdkEvent => (value && typeof value === 'object' ? value : {})

/** The milestone that an event of the SDK stands for. The SDKs of the two phone systems nest its data differently. */
export function milestoneOf(event: unknown) {
  const outer = record(event)
  const { data } = outer as { data?: unknown }
  const inner: SdkEvent = typeof data === 'string' ? { event: data } : record(data)
  const own = inner.event || inner.type
  const code = own ? inner.code : (inner.code ?? outer.code)
  const step = String(own || outer.event || outer.type || '').toUpperCase()
  if (step === 'QEN_ROUTER_CONNECT_RESULT' && code !== 0) return 0
  return STEPS[step] ?? 0
}
