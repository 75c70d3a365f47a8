import { sandboxOrigin } from '../origin'

/** Path on the sandbox, which simulates other companies' services for browsers. */
const PARTIES = '/parties/'

/** The language that the app was last used in, else the browser's. */
const language = () => localStorage.getItem('languageKey') || navigator.language
/** Returns the text in this language. The simulated pages only exist in Chinese and English. */
export const say = (zh: string, en: string) => (language().startsWith('zh') ? zh : en)

/** Sends a request to another company's service, played by the sandbox; undefined if it fails. */
export async function askParty<T>(path: string, body?: object): Promise<T | undefined> {
  try {
    const answer = await fetch(sandboxOrigin('') + PARTIES + path, {
      method: body ? 'POST' : 'GET',
      headers: { 'accept-language': language(), ...(body && { 'content-type': 'application/json' }) },
      ...(body && { body: JSON.stringify(body) }),
    })
    return answer.ok ? ((await answer.json()) as T) : undefined
  } catch {
    return undefined
  }
}

/** Links and buttons of all simulated pages. */
export const BLUE = '#1b4fa8'

export const element = <K extends keyof HTMLElementTagNameMap>(
  tag: K,
  style: Partial<CSSStyleDeclaration>,
  content?: string | HTMLElement[],
) => {
  const node = document.createElement(tag)
  Object.assign(node.style, style)
  if (typeof content === 'string') node.textContent = content
  else if (content) node.append(...content)
  return node
}

const column = { display: 'flex', flexDirection: 'column', boxSizing: 'border-box' } as const

/** A page over the whole app, as if another app had come to the front. */
export function openPage(name: string, style: Partial<CSSStyleDeclaration>, content: HTMLElement[]) {
  const page = element(
    'div',
    {
      ...column,
      position: 'fixed',
      inset: '0',
      zIndex: '2147483000',
      overflow: 'auto',
      font: '16px/1.5 system-ui, sans-serif',
      color: '#222',
      ...style,
    },
    content,
  )
  page.setAttribute('role', 'dialog')
  page.setAttribute('aria-label', name)
  document.body.append(page)
  return page
}

/** Opens a page over the app until its content calls `close`. Resolves with the user's choice. */
export const visit = <T = void>(
  name: string,
  style: Partial<CSSStyleDeclaration>,
  content: (close: (chosen: T) => void) => HTMLElement[],
) =>
  new Promise<T>((resolve) => {
    const close = (chosen: T) => {
      page.remove()
      resolve(chosen)
    }
    const page = openPage(name, style, content(close))
  })

export const pageButton = (label: string, colours: Partial<CSSStyleDeclaration>, press: () => void) => {
  const button = element(
    'button',
    {
      font: 'inherit',
      fontWeight: '600',
      border: '0',
      borderRadius: '10px',
      minHeight: '48px',
      width: '100%',
      cursor: 'pointer',
      ...colours,
    },
    label,
  )
  button.type = 'button'
  button.onclick = press
  return button
}

export interface Person {
  id: string
  name: string
  note?: string
}

interface Question {
  /** Name of the company. */
  party: string
  colour: string
  question: string
  agree: string
  decline: string
}

/** Simulates another company's log-in. Resolves with the id of the chosen account; undefined if the user declines. */
export const chooseAccount = (people: Person[], { party, colour, question, agree, decline }: Question) => {
  const style = { background: '#fff', padding: '48px 28px 28px', alignItems: 'center' }
  return visit<string | undefined>(party, style, (close) => {
    let chosen = people[0]?.id
    const list = people.map((person) => {
      const radio = element('input', {
        margin: '0 14px 0 0',
        width: '20px',
        height: '20px',
        accentColor: colour,
      })
      Object.assign(radio, { type: 'radio', name: 'person', checked: person.id === chosen })
      radio.onchange = () => {
        chosen = person.id
      }
      const text = element('span', { ...column }, [
        element('span', {}, person.name),
        element('small', { color: '#888' }, person.note ?? ''),
      ])
      return element(
        'label',
        { display: 'flex', alignItems: 'center', minHeight: '60px', cursor: 'pointer' },
        [radio, text],
      )
    })
    return [
      element('div', { ...column, width: '100%', maxWidth: '420px', flex: '1' }, [
        element('strong', { fontSize: '22px', color: colour }, party),
        element('p', { margin: '12px 0 20px' }, question),
        ...list,
        element('div', { flex: '1', minHeight: '24px' }),
        pageButton(agree, { background: colour, color: '#fff' }, () => close(chosen)),
        pageButton(decline, { background: '#f2f2f2', color: '#333', marginTop: '12px' }, () =>
          close(undefined),
        ),
      ]),
    ]
  })
}
