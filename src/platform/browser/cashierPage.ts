import { element, pageButton, say, visit } from './otherAppPage'

type Payment = 'paid' | 'cancelled' | 'late' | 'never'

/** Milliseconds until the answer "late": longer than the app waits. */
export const LATE = 30_000

/** Simulates the payment page of another company, with a button for each outcome. */
export const askToPay = (party: string, colour: string, purpose: string, price = '') =>
  visit<Payment>(party, { background: '#fff', padding: '48px 28px 28px' }, (close) => {
    const choice = (payment: Payment, label: string, colours = { background: '#f2f2f2', color: '#333' }) =>
      pageButton(label, { ...colours, marginTop: '12px', flexShrink: '0' }, () => close(payment))
    return [
      element('strong', { fontSize: '22px', color: colour }, party),
      element('p', { margin: '32px 0 4px', textAlign: 'center', overflowWrap: 'anywhere' }, purpose),
      element('strong', { flex: '1', fontSize: '40px', textAlign: 'center' }, price),
      choice('paid', say('支付', 'Pay'), { background: colour, color: '#fff' }),
      choice('cancelled', say('取消', 'Cancel')),
      choice('late', say('支付，但很久才有结果', 'Pay, but tell the app late')),
      choice('never', say('离开，不告诉应用', 'Leave, and never tell the app')),
    ]
  })
