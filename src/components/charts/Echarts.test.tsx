import { act, render } from '@testing-library/react'
import { createRef } from 'react'
import { type ChartHandle, Echarts } from './Echarts'

test('messages of the chart’s page call the handlers, and each rerendering sends the option', () => {
  const handle = createRef<ChartHandle>()
  const heard = jest.fn()
  const chart = (name: string) => (
    <Echarts ref={handle} option={{ name }} onPress={heard} hideTip={(payload) => heard('end', payload)} />
  )
  const { container, rerender } = render(chart('first'))
  const source = container.querySelector('iframe')!.contentWindow!
  const sent: string[] = []
  source.postMessage = (script: string) => sent.push(script)
  const say = (types: string, payload: string) =>
    act(() => {
      const data = JSON.stringify({ types, payload })
      window.dispatchEvent(new MessageEvent('message', { source, data }))
    })
  const calls = () => heard.mock.calls.splice(0)

  say('ON_PRESS', '{"dataIndex":3}')
  expect(calls()).toEqual([[{ dataIndex: 3 }]])
  say('GET_IMAGE', 'asked by nobody')
  say('ON_PRESS', 'no JSON')
  act(() => void window.dispatchEvent(new MessageEvent('message', { source, data: 'no JSON' })))
  expect(calls()).toEqual([])

  sent.length = 0
  say('ON_TOUCH_END', '{}')
  expect(sent).toEqual([expect.stringContaining('hideTip')])
  expect(calls()).toEqual([['end', {}]])

  // A second `getImage` replaces the callback of the first one, and gets later pictures, too.
  handle.current!.getImage(() => heard('too early'))
  handle.current!.getImage((address) => heard(address))
  for (const address of ['data:1', 'data:1', '']) say('GET_IMAGE', address)
  expect(calls()).toEqual([['data:1'], ['data:1'], [null]])

  sent.length = 0
  rerender(chart('second'))
  expect(sent).toEqual([expect.stringContaining('setOption({"name":"second"}, false, false)')])
  handle.current!.reload()
  expect(sent[1]).toContain('setOption({"name":"second"}, true, false)')
})
