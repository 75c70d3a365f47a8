/*
 * Builds the tiles that stand for the app's widgets on the simulated home screen, from the entries
 * stored for each kind of widget. Kinds without entries get no tile. A press first closes the home
 * screen through the given function, then puts the widget's link into the hash of the address.
 */
import { storedWidgets } from '../widgets/storedWidgets'
import type { WidgetKind } from '../widgets/types'
import { element, say } from './otherAppPage'

/**
 * Each row holds the kind, the Chinese and the English title, and the action that the link names.
 */
const TILES: [WidgetKind, string, string, string][] = [
  ['control', '快捷控制', 'Quick control', 'widgetControlDevice'],
  ['state', '快捷状态', 'Quick status', 'widgetStateDevice'],
  ['scene', '快捷场景', 'Quick scenes', 'widgetManualScene'],
]
const MAX_ENTRIES = 4

function tile(title: string, entries: { icon?: string; name?: string }[], open: () => void) {
  // Of six entries only the first four appear. One without a web address as its icon is shown by
  // its name.
  const shown = entries.slice(0, MAX_ENTRIES).map(({ icon, name }) => {
    // A scene's icon is a name, which only the app can draw.
    if (!icon?.startsWith('http')) return element('span', { fontSize: '12px' }, name ?? '')
    const picture = element('img', { width: '36px', height: '36px', objectFit: 'contain' })
    return Object.assign(picture, { src: icon, alt: '' })
  })
  const button = element(
    'button',
    {
      width: 'min(320px, 86%)',
      margin: '0 auto 10px',
      padding: '10px 14px',
      border: '0',
      borderRadius: '18px',
      background: 'rgba(255,255,255,.88)',
      color: '#333',
      font: 'inherit',
      fontSize: '13px',
      textAlign: 'left',
      cursor: 'pointer',
    },
    [
      element('div', { marginBottom: '6px' }, title),
      element('div', { display: 'flex', flexWrap: 'wrap', gap: '12px', alignItems: 'center' }, shown),
    ],
  )
  button.type = 'button'
  button.onclick = open
  return button
}

/** The app's widgets on the simulated home screen. A press opens the app by the widget's link. */
export async function widgetTiles(returnToApp: () => void) {
  const tiles = TILES.map(async ([kind, zh, en, action]) => {
    const entries = (await storedWidgets.read(kind)) ?? []
    return entries.length
      ? tile(say(zh, en), entries, () => {
          returnToApp()
          location.hash = `link=${encodeURIComponent(`TavemiSmartHome://action=${action}`)}`
        })
      : []
  })
  // The reads run side by side, yet the tiles keep the order of `TILES`. Flattening drops the
  // empty arrays of kinds without entries.
  return (await Promise.all(tiles)).flat()
}
