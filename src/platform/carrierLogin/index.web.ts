/*
 * Plays the carrier's one-key log-in in the browser. `addLoginCustomConfig` stores the look and
 * `checkLoginEnable` the SIM card; `login` needs both to open the page, otherwise it reports a
 * failure. While a page is shown, `open` holds the handles by which the exported methods close it,
 * agree for the user or switch its overlay. Everything that happens on the page reaches the app
 * through the one listener in `onEvent`, with codes below 1000 for the page and from 6000 for the
 * outcome.
 */
import { AppRegistry } from 'react-native'
import { askParty, element, openPage, say } from '../browser/otherAppPage'
import type { CarrierLogin, CarrierPage, EmbeddedView, LoginEvent, PagePlace, PageText } from './types'

/** The SIM card that the sandbox gives the simulated phone. */
interface Sim {
  number: string
  operator: string
}

const PAGE_CLOSED = 1
const PAGE_SHOWN = 2
const BOX_TICKED = 6
const BOX_CLEARED = 7
const DONE = 6000
const FAILED = 6001
const LEFT = 6002

let initialised = false
/**
 * Asked for anew by every `checkLoginEnable`, and so before each page opens.
 */
let sim: Sim | undefined
let look: { page: CarrierPage; views: EmbeddedView[] } | undefined
let onEvent: ((event: LoginEvent) => void) | undefined
let onUnticked: (() => void) | undefined
/**
 * Set exactly while a page is shown, which keeps a second one from opening.
 */
let open: { close(): void; agree(): void; overlay?: HTMLElement } | undefined

/**
 * Keeps the lowest 24 bits, so higher bits and a negative sign don't matter: 255 gives "#0000ff"
 * and -1 gives "#ffffff".
 */
const colour = (value: number) => `#${(value & 0xffffff).toString(16).padStart(6, '0')}`
const px = (value?: number) => (value === undefined ? '' : `${value}px`)

/**
 * Without `left`, the element's left edge goes to the middle and the shift by half its own width
 * centres it. A `left` of 0 counts as given.
 */
const place = ({ width, height, left, top, bottom }: PagePlace): Partial<CSSStyleDeclaration> => ({
  position: 'absolute',
  width: px(width),
  height: px(height),
  top: px(top),
  bottom: px(bottom),
  left: left === undefined ? '50%' : px(left),
  transform: left === undefined ? 'translateX(-50%)' : '',
})

/**
 * The line height equals the box's height, which centres a single line vertically.
 */
const text = (content: string, spot: PageText) =>
  element(
    'div',
    {
      ...place(spot),
      color: colour(spot.color),
      fontSize: px(spot.size),
      lineHeight: px(spot.height),
      textAlign: 'center',
    },
    content,
  )

/** A place on the page for one of the app's own views, which runs as a separate React root. */
function embed(view: EmbeddedView) {
  // The name is kept on the element, since it is needed later to start the view and to find the
  // overlay.
  const root = element('div', { ...place(view), display: 'flex', flexDirection: 'column' })
  root.dataset.view = view.name
  return root
}

/** react-native-web returns the React root, unlike React Native, whose types are used here. */
const run = (name: string, rootTag: HTMLElement) =>
  AppRegistry.runApplication(name, { rootTag: rootTag as never, initialProps: {} }) as unknown as {
    unmount(): void
  }

/** Simulates the carrier's log-in page. It shows the SIM card's number and gives a token that the sandbox accepts. */
function openCarrierPage({ page, views }: NonNullable<typeof look>, { number, operator }: Sim) {
  const { agreement } = page
  let busy = false

  const box = element('input', {
    margin: '0 8px 0 0',
    width: px(agreement.boxSize),
    height: px(agreement.boxSize),
  })
  box.type = 'checkbox'
  box.setAttribute('aria-label', agreement.parts.map((part) => part.text).join(''))
  box.onchange = () => onEvent?.({ code: box.checked ? BOX_TICKED : BOX_CLEARED })

  const terms = agreement.parts.map((part) => {
    if (!part.link) return element('span', {}, part.text)
    const link = element('a', { color: colour(agreement.linkColor), textDecoration: 'none' }, part.text)
    return Object.assign(link, { href: part.link, target: '_blank', rel: 'noreferrer' })
  })

  async function logIn() {
    // Ignores further presses while the token is awaited. `busy` is never reset, because the page
    // closes whatever the answer is.
    if (busy) return
    // Without the tick nothing is requested; the app is told and may call
    // `confirmPrivacyAgreeAndLogin`.
    if (!box.checked) return onUnticked?.()
    busy = true
    const grant = await askParty<{ token: string }>('carrier/token', {})
    // Closing comes first, so the listener gets PAGE_CLOSED before DONE or FAILED.
    close()
    onEvent?.(grant ? { code: DONE, content: grant.token, operator } : { code: FAILED, operator })
  }

  const button = element(
    'button',
    {
      ...place(page.button),
      border: '0',
      borderRadius: px(page.button.height / 2),
      background: `url("${page.button.picture}") center / 100% 100%`,
      color: colour(page.button.color),
      font: `600 ${page.button.size}px system-ui, sans-serif`,
      cursor: 'pointer',
    },
    page.button.text,
  )
  button.onclick = logIn

  const logo = element('img', place(page.logo))
  Object.assign(logo, { src: page.logo.picture, alt: '' })

  const leave = element(
    'button',
    {
      position: 'absolute',
      top: '8px',
      left: '8px',
      width: '44px',
      height: '44px',
      border: '0',
      background: 'none',
      color: '#fff',
      font: '24px system-ui, sans-serif',
      cursor: 'pointer',
    },
    '×',
  )
  leave.setAttribute('aria-label', say('关闭', 'Close'))
  // Goes through the exported method, so that the app gets LEFT after PAGE_CLOSED, as when it
  // dismisses the page itself.
  leave.onclick = () => OneKeyLoginNative.dismissLoginPage()

  const roots = views.map(embed)
  const sheet = openPage(
    page.button.text,
    { background: `#fff url("${page.background}") center top / 100% 100%` },
    [
      logo,
      text(number, page.number),
      text(operator, page.slogan),
      button,
      element(
        'div',
        {
          ...place(agreement),
          display: 'flex',
          color: colour(agreement.color),
          fontSize: px(agreement.size),
          lineHeight: '18px',
        },
        [box, element('div', {}, terms)],
      ),
      leave,
      ...roots,
    ],
  )
  // Skips names that aren't registered, for which `runApplication` would throw.
  const running = roots
    .filter((root) => AppRegistry.getAppKeys().includes(root.dataset.view ?? ''))
    .map((root) => run(root.dataset.view ?? '', root))

  function close() {
    // Does nothing unless this page is the open one, so a second call neither unmounts the views
    // again nor repeats PAGE_CLOSED.
    if (open?.close !== close) return
    // Cleared before the event goes out, so a listener already finds no open page.
    open = undefined
    for (const view of running) view.unmount()
    sheet.remove()
    onEvent?.({ code: PAGE_CLOSED })
  }

  open = {
    close,
    agree() {
      // Setting `checked` in code fires no change event, so BOX_TICKED isn't reported here.
      box.checked = true
      void logIn()
    },
    // The view over the whole page lets touches through until it shows something.
    overlay: roots.find((root) => root.dataset.view === 'licenseAgreeOverlay'),
  }
  // Has to follow the assignment to `open`, where it looks for the overlay.
  OneKeyLoginNative.setLicenseOverlayInteractive(false)
  onEvent?.({ code: PAGE_SHOWN })
}

export const OneKeyLoginNative: CarrierLogin = {
  available: true,
  setLoggerEnable() {},
  async init() {
    initialised = true
  },
  isInitSuccess: async () => initialised,
  async checkLoginEnable() {
    sim = await askParty<Sim>('carrier/sim')
    return !!sim
  },
  async preLogin() {},
  addLoginCustomConfig(page, views) {
    look = { page, views }
  },
  async login() {
    await OneKeyLoginNative.checkLoginEnable()
    // Checked after the wait: of two overlapping calls, the first opens the page and the second
    // then stops here.
    if (open) return
    if (look && sim) openCarrierPage(look, sim)
    else onEvent?.({ code: FAILED })
  },
  dismissLoginPage() {
    if (!open) return
    open.close()
    onEvent?.({ code: LEFT })
  },
  addLoginEventListener(listener) {
    onEvent = listener
  },
  addUncheckBoxEventListener(listener) {
    onUnticked = listener
  },
  confirmPrivacyAgreeAndLogin: () => open?.agree(),
  setLicenseOverlayInteractive(on) {
    // A hidden element takes no touches, yet its React root stays mounted and keeps its state.
    if (open?.overlay) open.overlay.style.visibility = on ? 'visible' : 'hidden'
  },
}
