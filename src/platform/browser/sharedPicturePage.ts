import { behind } from '../appLife/index.web'
import { element, pageButton, say, visit } from './otherAppPage'

interface Way<T> {
  label: string
  answer: T
}

/** Plays an app that takes a picture; the first way is what usually happens there. */
export function offerPicture<T>(party: string, colour: string, uri: string, ways: Way<T>[]) {
  const picture = element('img', { maxWidth: '100%', maxHeight: '45vh', margin: '20px auto' })
  Object.assign(picture, { src: uri, alt: say('图片', 'Picture') })
  const coloursOf = (way: Way<T>) =>
    way === ways[0] ? { background: colour, color: '#fff' } : { background: '#f2f2f2', color: '#333' }
  return behind(() =>
    visit<T>(party, { background: '#fff', padding: '32px 28px 28px' }, (close) => [
      element('strong', { fontSize: '22px', color: colour }, party),
      picture,
      element('div', { flex: '1' }),
      ...ways.map((way) =>
        pageButton(way.label, { marginTop: '12px', flexShrink: '0', ...coloursOf(way) }, () =>
          close(way.answer),
        ),
      ),
    ]),
  )
}
