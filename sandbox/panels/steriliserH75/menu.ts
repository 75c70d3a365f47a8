/*
 * Fills a single layer with the appliance's menu, a form for its name or a question before a
 * deletion. Each of these replaces what the layer showed before, so there is no way back from a
 * question to the menu, only closing. Items either call a service, change the page's address or
 * run an action that the app supplied.
 */
import { textsIn } from '../menu/texts.ts'
import { callApp, callService } from './app.ts'
import { button, get, make } from './dom.ts'

const layer = get('menu')
const close = () => {
  layer.hidden = true
}
const show = (...content: Node[]) => {
  layer.replaceChildren(...content)
  layer.hidden = false
}
// Clicks on the content bubble up to the layer too; comparing the target closes it just for those
// beside the content.
layer.onclick = ({ target }) => target === layer && close()

/** Closes the menu, then runs `work`. */
const then = (work: () => unknown) => () => {
  // Closing comes first, so that work which fills the layer again isn't hidden at once.
  close()
  void work()
}

/** Asks before something that can't be undone. */
export function ask(language: string, title: string, text: string, work: () => unknown) {
  const t = textsIn(language)
  show(
    make('div', { className: 'question' }, make('b', {}, title), make('p', {}, text)),
    make('div', {}, button(t('delete'), then(work), 'alarm')),
    button(t('cancel'), close),
  )
}

function askName(language: string, name: string) {
  const t = textsIn(language)
  const input = make('input', { value: name, maxLength: 20, ariaLabel: t('name') })
  const save = async () => {
    const { success } = await callService('renameDevice', input.value.trim())
    // After a failure the form stays open with the typed name, ready for another try.
    if (success) close()
  }
  show(input, button(t('save'), save, 'main'), button(t('cancel'), close))
  input.focus()
}

/** Opens the menu: everything about the appliance that isn't its daily use. */
export async function openMenu({ device, isOwner, canCtrl, localeLanguage: language }: any) {
  const t = textsIn(language)
  // Nothing is shown until the app has answered with its own groups of items.
  const groups: { title: string; onPress: unknown }[][] = await callService('getUniversalMenu')
  // A demo has no name, room, timers or removal to offer; it keeps the app's groups and "cancel".
  const isOwn = !device.isVirtual
  const lists = [
    isOwn ? [button(t('name'), () => askName(language, device.name))] : [],
    isOwn && isOwner
      ? [
          button(
            t('room'),
            then(() => callService('goEditRooms')),
          ),
        ]
      : [],
    isOwn && canCtrl
      ? [
          button(
            t('timers'),
            then(() => {
              // The page listens for the change of address and shows the timers then.
              location.hash = 'timers'
            }),
          ),
        ]
      : [],
  ]
  // Swaps the menu for the question; `deleteDevice` is called only after a tap on "delete" there.
  const removal = () => ask(language, t('remove'), t('removeTip'), () => callService('deleteDevice'))
  show(
    make('div', {}, ...lists.flat()),
    ...groups.map((items) =>
      make(
        'div',
        {},
        ...items.map(({ title, onPress }) =>
          button(
            title,
            then(() => callApp(onPress)),
          ),
        ),
      ),
    ),
    ...(isOwn && isOwner ? [make('div', {}, button(t('remove'), removal, 'alarm'))] : []),
    button(t('cancel'), close),
  )
}
