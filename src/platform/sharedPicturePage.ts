/*
 * Shows a picture on a page in another app's name, with a button for each way that its visit can
 * end. The page runs inside `behind`; a press notes the answer, removes the page and ends the
 * wait, after which the answer is returned.
 */
import { behind } from './appLife/index.web'
import { element, openPage, pageButton, say } from './otherPartyPage'

interface Way<T> {
  label: string
  answer: T
}

/** Plays an app that takes a picture; the first way is what usually happens there. */
export async function offerPicture<T>(party: string, colour: string, uri: string, ways: Way<T>[]) {
  // The answer if `behind` ends without a press. `ways` must have at least one entry.
  let chosen = ways[0].answer
  await behind(
    () =>
      new Promise<void>((resolve) => {
        const picture = element('img', { maxWidth: '100%', maxHeight: '45vh', margin: '20px auto' })
        Object.assign(picture, { src: uri, alt: say('图片', 'Picture') })
        // The first button has `at` 0 and gets the app's colour; the others are grey.
        const buttons = ways.map(({ label, answer }, at) =>
          pageButton(
            label,
            {
              marginTop: '12px',
              flexShrink: '0',
              ...(at ? { background: '#f2f2f2', color: '#333' } : { background: colour, color: '#fff' }),
            },
            () => {
              chosen = answer
              // `page` is declared further down, but has its value by the time a button can be
              // pressed.
              page.remove()
              resolve()
            },
          ),
        )
        const page = openPage(party, { background: '#fff', padding: '32px 28px 28px' }, [
          element('strong', { fontSize: '22px', color: colour }, party),
          picture,
          element('div', { flex: '1' }),
          ...buttons,
        ])
      }),
  )
  return chosen
}
