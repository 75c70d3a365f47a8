/*
 * Runs `authorize` with a fake native module and a fake clock: first with an answer that comes
 * after a minute, then with none at all.
 */
import { DeviceEventEmitter, NativeModules } from 'react-native'
import type { AppLifeState } from '../appLife/types'

/**
 * A waiting request has one listener in here, so the size tells whether it is still open.
 */
const mockListeners = new Set<(state: AppLifeState) => void>()
jest.mock('../appLife', () => ({
  appLife: {
    // `add` returns the set, which is truthy, so the result is the function that removes the
    // listener.
    onStateChange: (listener: any) => mockListeners.add(listener) && (() => mockListeners.delete(listener)),
  },
}))

test('a return from WeChat without an answer counts as cancelled', async () => {
  jest.useFakeTimers()
  NativeModules.WeChat = {
    isWXAppInstalled: (done: any) => done(null, true),
    sendAuthRequest: (_scope: string, _state: string, done: any) => done(null, true),
  }
  // Loaded only now, since the module reads `NativeModules.WeChat` once, while it loads.
  const { wechat } = require('./index.ts')
  const become = (state: AppLifeState) => {
    for (const listener of mockListeners) listener(state)
  }

  const answered = wechat.authorize('scope', 'state')
  await jest.advanceTimersByTimeAsync(60_000)
  become('active')
  DeviceEventEmitter.emit('WeChat_Resp', { type: 'SendAuth.Resp', errCode: 0, code: 'once' })
  expect(await answered).toMatchObject({ code: 'once' })

  const left = wechat.authorize('scope', 'state')
  // Lets the promise of `isInstalled` settle, so that the request is listening before the state
  // changes.
  await jest.advanceTimersByTimeAsync(0)
  become('active')
  become('background')
  await jest.advanceTimersByTimeAsync(60_000)
  expect(mockListeners.size).toBe(1)
  become('active')
  await jest.advanceTimersByTimeAsync(3000)
  expect(await left).toEqual({ errCode: -2 })
  expect(mockListeners.size).toBe(0)
})
