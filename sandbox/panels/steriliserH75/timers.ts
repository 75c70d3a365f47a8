/*
 * Lists the steriliser's timers and edits one of them in a form on a page of its own. `showTimers`
 * asks the app for the list and draws it; a tap draws the form and moves the address to it.
 * Saving, deleting and switching go through `change`, after which the list is fetched again rather
 * than patched. Answers may arrive late, so both the list and the form check that they are still
 * wanted before they act.
 */
import type { DeviceTimerItem } from '../../../src/services/deviceTimers.ts'
import { type MenuText, textsIn } from '../menu/texts.ts'
import { callService } from './app.ts'
import { button, get, make } from './dom.ts'
import { ask } from './menu.ts'

type EditedTimer = Partial<DeviceTimerItem>

/**
 * These are the values saved in `repeat`, in the order they are joined; in capitals they are keys
 * of the menu's texts.
 */
const DAYS = ['mon', 'tue', 'wed', 'thu', 'fri', 'sat', 'sun']

/** A click handler that disables its button until `work` is done. */
const once = (work: () => Promise<unknown>) =>
  async function (this: HTMLButtonElement) {
    // `this` is the clicked button, which is why a `function` is returned and not an arrow
    // function.
    this.disabled = true
    await work()
    this.disabled = false
  }

const change = async (language: string, name: string, ...args: unknown[]): Promise<boolean> => {
  const { success } = await callService(name, ...args)
  if (!success) callService('toast', 'error', textsIn(language)('failed'))
  return success
}

/**
 * Number of the latest request for the list, shared by all calls of `showTimers`.
 */
let questions = 0

/** Shows the list of timers; a tap opens one. */
export async function showTimers(language: string) {
  const t = textsIn(language)
  const page = get('timers')
  const question = ++questions
  const edit = (timer: EditedTimer) => () => {
    // The form is filled before the address changes, so its page never appears with the previous
    // timer.
    drawForm(language, timer)
    location.hash = 'timer'
  }
  // Only for the first visit: later the old list stays visible while the new one loads.
  if (!page.hasChildNodes()) page.replaceChildren(make('p', {}, t('loading')))
  const { success, data }: { success: boolean; data: DeviceTimerItem[] } = await callService('timingQuery')
  // A newer call has started meanwhile. If call 1 is answered after call 2 began, 1 differs from 2
  // and its older list is dropped.
  if (question !== questions) return
  if (!success) {
    page.replaceChildren(
      make('p', {}, t('noRecords')),
      button(t('again'), () => showTimers(language), 'main'),
    )
    return
  }
  const rows = data.map((timer) => {
    // Texts with a digit, such as a date, are shown as they are; the others are keys to translate.
    const days = timer.repeatText.map((text) => (/\d/.test(text) ? text : t(text as MenuText))).join(' ')
    const summary = `${t(timer.attrs.switch ? 'turnOn' : 'turnOff')} · ${days}`
    const isOn = make('input', {
      type: 'checkbox',
      checked: timer.enabled,
      ariaLabel: t('timerAt', { time: timer.timeText }),
      onchange: async () => {
        // The whole timer is sent back, with just its enabled state changed and the remark
        // emptied.
        await change(language, 'timingUpdate', { ...timer, enabled: isOn.checked, remark: '' })
        // Reloads even after a failure, so the checkbox returns to the state that is really
        // stored.
        await showTimers(language)
      },
    })
    return make(
      'div',
      { className: 'row' },
      button(`${timer.timeText} · ${summary}`, edit(timer), 'timer'),
      isOn,
    )
  })
  page.replaceChildren(
    ...(rows.length ? rows : [make('p', {}, t('noTimers'))]),
    button(t('newTimer'), edit({}), 'main'),
  )
}

function drawForm(language: string, timer: EditedTimer) {
  const t = textsIn(language)
  const time = make('input', { type: 'time', value: timer.timeText ?? '07:00', ariaLabel: t('time') })
  // The name equals the type, so the two radio buttons form one group and exclude each other;
  // checkboxes aren't affected by sharing a name.
  const choice = (label: string, checked: boolean, type = 'checkbox') =>
    make('label', {}, make('input', { type, name: type, checked }), label)
  // A new timer has no `attrs` and so starts as "turn on"; only an explicit `false` selects "turn
  // off".
  const isOn = timer.attrs?.switch !== false
  const turnsOn = choice(t('turnOn'), isOn, 'radio')
  const days = DAYS.map((day) =>
    choice(t(day.toUpperCase() as MenuText), Boolean(timer.repeat?.includes(day))),
  )
  // `choice` puts the input first in its label, and this relies on that.
  const isChosen = (label: HTMLLabelElement) => (label.firstChild as HTMLInputElement).checked
  /** Returns to the list after a successful change, or reloads it if somebody has gone back meanwhile. */
  const leaveAfter = async (work: Promise<boolean>) => {
    if (!(await work)) return
    // On the list already, it must be reloaded here. From the form, going back changes the
    // address, which loads the list by itself. `isConnected` is false once another timer's form
    // has replaced this one, which must then stay open.
    if (location.hash === '#timers') await showTimers(language)
    else if (time.isConnected && location.hash === '#timer') history.back()
  }
  const save = () => {
    // "07:30" becomes 7 and 30.
    const [hours, min] = time.value.split(':').map(Number)
    // An id means an existing timer. Spreading it first keeps its other fields, while those below
    // override it; saving also enables a disabled timer. Monday and Wednesday give "mon,wed", and
    // no day gives "none", because the empty join is falsy.
    const saved = change(language, timer.id ? 'timingUpdate' : 'timingCreate', {
      ...timer,
      attrs: { ...timer.attrs, switch: isChosen(turnsOn) },
      enabled: true,
      time: { hours, min },
      date: '',
      repeat: DAYS.filter((_, i) => isChosen(days[i])).join() || 'none',
      remark: '',
    })
    return leaveAfter(saved)
  }
  // Needs no `once`: the question closes before its work starts, so it can't be confirmed twice.
  const remove = () =>
    ask(language, t('removeTimer'), t('removeTimerTip', { time: timer.timeText }), () =>
      leaveAfter(change(language, 'timingDelete', timer.id)),
    )
  get('timer').replaceChildren(
    make('div', { className: 'row' }, make('span', {}, t('time')), time),
    make('div', { className: 'choices' }, turnsOn, choice(t('turnOff'), !isOn, 'radio')),
    make('div', { className: 'choices' }, ...days),
    button(t('save'), once(save), 'main'),
    ...(timer.id ? [button(t('delete'), remove, 'alarm')] : []),
  )
}
