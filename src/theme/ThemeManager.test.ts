/*
 * Plays the phone's part for `ThemeModeManager`: the variables below are what the mocked modules
 * and `Appearance` answer, and the captured listeners let a test send changes of app state and
 * colour scheme. `start` builds a fresh manager over freshly filled storage and records what its
 * listeners are told.
 */
import { Appearance } from 'react-native'
import { setData } from '@/config/keyRegistry'
import type { AppLifeState } from '@/platform/appLife/types'
import { drakColors, lightColors } from './palettes'

let supported = true
let scheme: 'light' | 'dark' | null = 'light'
/**
 * Every new manager registers itself in its constructor and overwrites these two, so events reach
 * the manager that was created last.
 */
let lifeListener: (state: AppLifeState) => void
let schemeListener: (change: { colorScheme: any }) => void

// `doMock` isn't hoisted above the imports, so the manager is loaded with `require` after the
// mocks. Loading it already constructs the shared instance, which calls all of them.
jest.doMock('@/config/templateAccess', () => ({ getSupportDrakMode: () => supported }))
jest.doMock('@/platform/appLife', () => ({
  appLife: { state: () => 'active', onStateChange: (listener: any) => (lifeListener = listener) },
}))
jest.spyOn(Appearance, 'getColorScheme').mockImplementation(() => scheme as any)
jest.spyOn(Appearance, 'addChangeListener').mockImplementation((listener: any) => {
  schemeListener = listener
  return { remove() {} } as any
})

const { ThemeModeManager } = require('./ThemeManager') as typeof import('./ThemeManager')

async function start(stored: { follow?: string; mode?: string } = {}) {
  localStorage.clear()
  if (stored.follow) localStorage.setItem('APP_THEME_MODE_FOLLOW_SYSTEM_KEY', stored.follow)
  if (stored.mode) localStorage.setItem('APP_THEME_MODE_KEY', stored.mode)
  const manager = new ThemeModeManager()
  const reported: string[] = []
  // Added before `init`, so that a report made while restoring would be noticed.
  manager.addListener((mode) => reported.push(mode))
  await manager.init()
  return { manager, reported }
}

beforeEach(() => {
  supported = true
  scheme = 'light'
})

// Without dark mode on offer, the stored "dark" and the phone's are both ignored. "sepia" is
// normalised to light although the phone is dark, whereas a missing mode keeps what the
// constructor took from the phone.
test.each([
  ['dark mode is not offered', false, 'dark', { follow: '0', mode: 'dark' }, 'light', false],
  ['nothing is stored', true, 'dark', {}, 'dark', true],
  ['the system is followed', true, 'light', { follow: '1', mode: 'dark' }, 'light', true],
  ['a mode was chosen', true, 'light', { follow: '0', mode: 'dark' }, 'dark', false],
  ['the stored mode is unknown', true, 'dark', { follow: '0', mode: 'sepia' }, 'light', false],
  ['no mode was chosen yet', true, 'dark', { follow: '0' }, 'dark', false],
] as const)('starts right when %s', async (_when, offered, phone, stored, mode, follows) => {
  supported = offered
  scheme = phone
  const { manager, reported } = await start(stored)
  expect([manager.currentMode, manager.isFollowSystem, reported]).toEqual([mode, follows, []])
})

test('follows the phone while the app is in front, and catches up when it comes back', async () => {
  const { manager, reported } = await start()
  schemeListener({ colorScheme: 'dark' })
  expect(manager.currentMode).toBe('dark')
  lifeListener('background')
  schemeListener({ colorScheme: 'light' })
  expect(manager.currentMode).toBe('dark')
  // Coming back reads `getColorScheme` and not the event missed in the background, so the mocked
  // scheme has to be right by now.
  scheme = 'light'
  lifeListener('active')
  expect(reported).toEqual(['dark', 'light'])
  manager.followSystem(false)
  schemeListener({ colorScheme: 'dark' })
  expect(manager.currentMode).toBe('light')
})

test('a mode chosen by hand is stored, reported once and sent to the navigator', async () => {
  const { manager, reported } = await start()
  const dispatch = jest.fn()
  setData('navigation', { dispatch })
  manager.selectMode('dark')
  // The mode is already dark, so this call returns before it reports, dispatches or stores.
  manager.selectMode('dark')
  expect(reported).toEqual(['dark'])
  expect(localStorage.getItem('APP_THEME_MODE_KEY')).toBe('dark')
  expect(dispatch).toHaveBeenCalledTimes(1)
  expect(dispatch.mock.calls[0][0]).toMatchObject({
    source: 'appTheme',
    payload: { params: { isDark: true } },
  })
  expect(manager.appTheme).toBe(drakColors)
  manager.selectMode('light')
  // The getter writes the mode only into the palette it returns, so each palette keeps its own
  // name.
  expect([manager.appTheme, lightColors.appTheme, drakColors.appTheme]).toEqual([
    lightColors,
    'light',
    'dark',
  ])
})
