/*
 * Plays the part of the page inside the chart's frame: it records the scripts sent there and
 * dispatches messages that seem to come from it. This covers both directions of the exchange
 * without a chart being drawn.
 */
import { act, render } from '@testing-library/react'
import { createRef } from 'react'
import { type ChartHandle, Echarts } from './Echarts'

test('messages of the chart’s page call the handlers, and each rerendering sends the option', () => {
  const handle = createRef<ChartHandle>()
  const handler = jest.fn()
  const chart = (name: string) => (
    <Echarts
      ref={handle}
      option={{ name }}
      onPress={handler}
      hideTip={(payload) => handler('end', payload)}
    />
  )
  const { container, rerender } = render(chart('first'))
  const source = container.querySelector('iframe')!.contentWindow!
  const scripts: string[] = []
  source.postMessage = (script: string) => scripts.push(script)
  const sendFromPage = (types: string, payload: string) =>
    act(() => {
      // The payload is JSON text within JSON, as the component parses the message first and its
      // payload separately. For a picture the payload stays plain text.
      const data = JSON.stringify({ types, payload })
      window.dispatchEvent(new MessageEvent('message', { source, data }))
    })
  // Returns the calls so far and empties the list, so each expectation sees only what is new.
  const calls = () => handler.mock.calls.splice(0)

  sendFromPage('ON_PRESS', '{"dataIndex":3}')
  expect(calls()).toEqual([[{ dataIndex: 3 }]])
  // No callback is set yet, so the picture has to be dropped without an error.
  sendFromPage('GET_IMAGE', 'requested by nobody')
  sendFromPage('ON_PRESS', 'no JSON')
  act(() => void window.dispatchEvent(new MessageEvent('message', { source, data: 'no JSON' })))
  expect(calls()).toEqual([])

  scripts.length = 0
  sendFromPage('ON_TOUCH_END', '{}')
  // The component sends this script itself, besides calling the `hideTip` handler.
  expect(scripts).toEqual([expect.stringContaining('hideTip')])
  expect(calls()).toEqual([['end', {}]])

  // A second `getImage` replaces the callback of the first one, and gets later pictures, too.
  handle.current!.getImage(() => handler('too early'))
  handle.current!.getImage((address) => handler(address))
  // The repeated address has to arrive twice: each message is parsed into a new object, so the
  // state changes even if the text is the same. An empty address arrives as null.
  for (const address of ['data:1', 'data:1', '']) sendFromPage('GET_IMAGE', address)
  expect(calls()).toEqual([['data:1'], ['data:1'], [null]])

  scripts.length = 0
  rerender(chart('second'))
  // The size is unchanged, so there is no script for resizing, just the option to merge.
  expect(scripts).toEqual([expect.stringContaining('setOption({"name":"second"}, false, false)')])
  handle.current!.reload()
  // The handle was made at the first rendering, yet it has to send the present option, now with
  // `notMerge` set.
  expect(scripts[1]).toContain('setOption({"name":"second"}, true, false)')
})
