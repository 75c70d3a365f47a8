import { askParty, element, pageButton, say, visit } from './otherAppPage'

/** Simulates an app for messages, with a text ready to be sent. Sent ones appear on the sandbox's page. */
export const sendText = (by: 'wechat' | 'sms', party: string, colour: string, text: string) =>
  visit<boolean>(party, { background: '#fff', padding: '48px 28px 28px' }, (close) => {
    const send = async () => close(Boolean(await askParty('texts', { by, text })))
    return [
      element('strong', { fontSize: '22px', color: colour }, party),
      element('p', { flex: '1', whiteSpace: 'pre-wrap', overflowWrap: 'anywhere' }, text),
      pageButton(say('发送', 'Send'), { background: colour, color: '#fff' }, () => void send()),
      pageButton(say('取消', 'Cancel'), { background: '#f2f2f2', color: '#333', marginTop: '12px' }, () =>
        close(false),
      ),
    ]
  })
