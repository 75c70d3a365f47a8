// The sandbox's page: what its servers and appliances do, with buttons to change it.
import { element, folded, list, place, press, select, text } from './elements.js'
import { fillLogIn, openFor, ownNumber, travel, typeCode } from './phone.js'

/**
 * The answer to an order goes through `load` like an overview, so the page shows the effect
 * without waiting for the next poll.
 */
const order = (path) => load(`/sandbox/${path}`, { method: 'POST' })
/**
 * Takes the path first and a [name, label] pair later, so that it can be handed to `map` or
 * `list`: `button('offers', 'own')(['x', 'Accept'])` makes a button that posts to
 * /sandbox/offers/x.
 */
const button =
  (path, className) =>
  ([name, label]) =>
    press(label, () => order(`${path}/${name}`), className)
/**
 * A list with a single entry: the menu is rebuilt only when its choices or the chosen one change,
 * so polling doesn't close it while it is open.
 */
const choice = (path, label, { chosen, choices }) =>
  list(place(path), [{ chosen, choices }], () =>
    select(label, choices, chosen, (value) => order(`${path}/${value}`)),
  )

const titled = (title, at, entries, draw) => {
  // The heading and the box for the cards are made once; later calls refill the box, which has to
  // stay the last child.
  if (!at.firstChild) at.append(element('h2', '', title), element('div', 'cards'))
  at.hidden = entries.length === 0
  list(at.lastChild, entries, draw)
}

// --- Appliances

/** The parts of each appliance's card that are updated in place, by the appliance's id. */
const changing = new Map()

/**
 * Builds a card from what lasts. `doing` and `others` stay empty here; `drawFamilies` fills them
 * through `changing`, so a new state doesn't rebuild the card and fold it up again.
 */
function appliance({ id, name, model, mac, picture, settingUp, own }) {
  const doing = element('p', '')
  const others = element('div', 'row')
  changing.set(id, { doing, others })
  const node = element(
    'div',
    'card appliance',
    ...(picture ? [Object.assign(new Image(), { src: picture, alt: '' })] : []),
    element('div', '', element('b', '', name || model), element('small', '', name && model), doing),
    element('div', 'row', ...own.map(button(`appliances/${id}`, 'own'))),
    folded('What else can happen', others),
  )
  if (settingUp) {
    const { chosen, choices } = settingUp
    const choose = (value) => order(`appliances/${id}/trouble/${value}`)
    node.append(select('What happens while it is set up', choices, chosen, choose))
  }
  node.title = mac
  return node
}

/**
 * The two boxes with the class `cards` stay empty here. `drawFamilies` finds them by their order:
 * appliances in use first, boxed ones second.
 */
const family = ({ name, language, extras }) =>
  folded(
    name,
    element('div', 'cards'),
    folded(
      'New ones, still in their boxes',
      text('Add one with “+” on the app’s first page. The password of the Wi-Fi “Home” is sleep-tight.'),
      element('div', 'cards'),
    ),
    folded(
      'Add something to this home',
      text('The app shows it once it is started again.'),
      element('div', 'row', ...extras.map(button(`families/${language}`))),
    ),
  )

function drawFamilies(families) {
  const isFirst = !place('families').firstChild
  // Appliances are left out of the entries; otherwise any change to one would replace the whole
  // family and lose what is unfolded.
  list(
    place('families'),
    families.map(({ name, language, extras }) => ({ name, language, extras })),
    family,
  )
  if (isFirst) place('families').firstChild.open = true
  families.forEach(({ appliances }, i) => {
    const [inUse, boxed] = place('families').children[i].querySelectorAll('.cards')
    const draw = (at, isUsed) =>
      list(
        at,
        appliances.filter(({ used }) => used === isUsed).map(({ state, others, ...lasting }) => lasting),
        appliance,
      )
    // Both lists come before the loop below, which needs each appliance's card in `changing`. An
    // appliance taken into use gets a new card in the other list, and that card replaces the old
    // one in the map.
    draw(inUse, true)
    draw(boxed, false)
    for (const { id, state, others } of appliances) {
      const card = changing.get(id)
      card.doing.textContent = state
      list(card.others, others, button(`appliances/${id}`))
    }
  })
}

// --- Accounts, codes, messages and offers

const account = ({ name, logIn }) =>
  press(`${logIn.phoneCode} ${logIn.account} · ${name}`, () => fillLogIn(logIn), 'code')

const person = ({ name, person: { uid, nickName }, logIn }) =>
  press(`${nickName} · ${name}`, () => openFor(uid, logIn), 'own')

/** Unfolds the appliances of the family whose number this phone uses. */
let unfoldedFor
function unfoldFamily(families) {
  const own = ownNumber()
  const theirs = families.findIndex(({ logIn }) => logIn.phoneCode + logIn.account === own)
  // Acts only when the number has changed, so what a person folds by hand stays. An unknown number
  // isn't remembered, and is looked up again at the next answer.
  if (own === unfoldedFor || theirs < 0) return
  unfoldedFor = own
  for (const [i, node] of [...place('families').children].entries()) node.open = i === theirs
}
const code = ({ to, code: digits, used }) => {
  const node = press(to, () => typeCode(digits), used ? 'code used' : 'code')
  node.append(element('b', '', digits))
  return node
}
/**
 * The group makes `split` keep the links: a text with one link in its middle becomes three parts,
 * the second being the link.
 */
const LINK = /(https?:\/\/\S+)/
const linked = (part) =>
  LINK.test(part)
    ? Object.assign(element('a', '', part), { href: part, target: '_blank', rel: 'noopener' })
    : part
const sentText = ({ by, text: content }) => {
  const body = text('')
  body.append(...content.split(LINK).map(linked))
  const card = element('div', 'card', element('b', '', by === 'sms' ? 'Message' : 'WeChat'), body)
  if (LINK.test(content)) {
    card.append(text('Open the link in a private window, where the other account is logged in.'))
  }
  return card
}
const offer = ({ code: name, taker, text: content }) =>
  element(
    'div',
    'card',
    content,
    element('div', 'row', button('offers', 'own')([name, `Accept for ${taker}`])),
  )
const medium = ({ type, url }) =>
  Object.assign(element(type === 'video' ? 'video' : 'img', 'medium'), { src: url, controls: true })
const report = ({ from, kind, content, phone, media }) =>
  element(
    'div',
    'card',
    element('b', '', kind),
    element('small', '', from),
    text(content),
    element('div', 'row', ...media.map(medium)),
    element('small', '', phone),
  )

function qrCode([title, content]) {
  // The content may itself be a URL, so it is encoded to stay one parameter.
  const picture = Object.assign(new Image(), {
    src: `/sandbox/qr?text=${encodeURIComponent(content)}`,
    alt: content,
  })
  const node = element('a', 'qr', picture, title)
  return Object.assign(node, {
    href: picture.src,
    download: `${title}.gif`,
    title: 'Hold a phone before it, or save it as a picture',
  })
}
const codesToScan = ({ name, qrCodes }) =>
  folded(`${name}: codes to scan`, element('div', 'codes', ...qrCodes.map(qrCode)))

// --- Loading and drawing the page

let shown = ''
/**
 * Fetches an overview and draws it if its text differs from the last one. A failed request counts
 * as an empty answer: the notice `ended` appears, the page stays as it was, and the next good
 * answer hides the notice.
 */
async function load(address, options) {
  const answer = await fetch(address, options)
    .then((response) => response.text())
    .catch(() => '')
  place('ended').hidden = answer !== ''
  if (!answer) return
  const overview = JSON.parse(answer)
  if (answer !== shown) draw(overview)
  // Set after drawing, so an overview whose drawing threw is tried again.
  shown = answer
  // Runs even when the overview is unchanged, because the number is in the browser's storage and
  // can change without the server.
  unfoldFamily(overview.families)
}

function draw({ families, codes, texts, offers, reports, servers, weather, assistant, yearlyReports }) {
  const people = families.map(({ name, person, logIn }) => ({ name, person, logIn }))
  list(place('people'), people, person)
  list(place('accounts'), people, account)
  list(place('codes'), codes, code)
  titled('Appliances offered to an account', place('offers'), offers, offer)
  titled('Texts to friends', place('texts'), texts, sentText)
  titled('Reports to the brand', place('reports'), reports, report)
  drawFamilies(families)
  choice('servers', 'How the servers answer', servers)
  choice('weather', 'The weather outside', weather)
  choice('assistant', 'How the assistant answers', assistant)
  // 'today' takes the place of a user id in the added last entry. `travel` needs somebody to log
  // in, so the way back uses the account of the first report.
  list(place('yearlyReports'), [...yearlyReports, ['today', 'Back to today']], ([uid, label]) =>
    press(label, () => (uid === 'today' ? travel('today', yearlyReports[0][0]) : travel('2026-01-05', uid))),
  )
  list(
    place('qrCodes'),
    families.map(({ name, qrCodes }) => ({ name, qrCodes })),
    codesToScan,
  )
}

load('/sandbox/overview')
setInterval(() => load('/sandbox/overview'), 1000)
