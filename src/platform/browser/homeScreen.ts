import Constants from 'expo-constants'
import { element, openPage, say } from './otherAppPage'
import { widgetTiles } from './widgetTiles'

let close = () => {}
/** Closes the home screen when something else opens the app, such as a notification. */
export const returnToApp = () => close()

/** Shows the simulated phone's home screen. Resolves when the user opens the app again. */
export const openHomeScreen = () =>
  new Promise<void>((resolve) => {
    // Another one may still lie beneath the settings page, which the home button has just closed.
    close()
    const now = new Date()
    const language = say('zh', 'en')
    const name = Constants.expoConfig?.name ?? ''
    const icon = element('img', { width: '60px', height: '60px', borderRadius: '16px', background: '#fff' })
    const app = element(
      'button',
      {
        display: 'flex',
        flexDirection: 'column',
        alignItems: 'center',
        gap: '8px',
        margin: '0 auto 48px',
        padding: '8px',
        border: '0',
        background: 'none',
        font: 'inherit',
        fontSize: '14px',
        color: '#fff',
        cursor: 'pointer',
      },
      [icon, element('span', {}, name)],
    )
    Object.assign(icon, { src: '/favicon.ico', alt: '' })
    app.type = 'button'
    close = () => {
      page.remove()
      resolve()
    }
    app.onclick = close
    const tiles = element('div', { display: 'flex', flexDirection: 'column', marginBottom: '24px' })
    void widgetTiles(close).then((found) => tiles.append(...found))
    const page = openPage(
      say('手机桌面', 'Home screen'),
      { background: 'linear-gradient(160deg, #2b4a6f, #7a6b8f 60%, #c98f7b)', color: '#fff' },
      [
        element(
          'div',
          { marginTop: '160px', textAlign: 'center', fontSize: '64px', fontWeight: '200', lineHeight: '1.2' },
          now.toLocaleTimeString(language, { hour: '2-digit', minute: '2-digit', hour12: false }),
        ),
        element(
          'div',
          { textAlign: 'center' },
          now.toLocaleDateString(language, { weekday: 'long', month: 'long', day: 'numeric' }),
        ),
        element('div', { flex: '1' }),
        tiles,
        app,
      ],
    )
  })
