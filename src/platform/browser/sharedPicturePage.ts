/*
 * Shows a picture on a page over the app, with one button per outcome, while `inBackground` runs
 * the visit. A press closes the page and resolves the visit with that outcome's `answer`. Nothing
 * else closes it, so declining needs an outcome of its own.
 */
import { inBackground } from '../appLife/index.web'
import { element, pageButton, say, visit } from './otherAppPage'

interface Outcome<T> {
  label: string
  answer: T
}

/** Simulates an app that gets a picture, with a button for each outcome, the usual one first. */
export function offerPicture<T>(party: string, colour: string, uri: string, outcomes: Outcome<T>[]) {
  const picture = element('img', { maxWidth: '100%', maxHeight: '45vh', margin: '20px auto' })
  Object.assign(picture, { src: uri, alt: say('图片', 'Picture') })
  // Compares the objects themselves, so equal labels don't matter.
  const coloursOf = (outcome: Outcome<T>) =>
    outcome === outcomes[0] ? { background: colour, color: '#fff' } : { background: '#f2f2f2', color: '#333' }
  return inBackground(() =>
    visit<T>(party, { background: '#fff', padding: '32px 28px 28px' }, (close) => [
      element('strong', { fontSize: '22px', color: colour }, party),
      picture,
      element('div', { flex: '1' }),
      ...outcomes.map((outcome) =>
        pageButton(outcome.label, { marginTop: '12px', flexShrink: '0', ...coloursOf(outcome) }, () =>
          close(outcome.answer),
        ),
      ),
    ]),
  )
}
