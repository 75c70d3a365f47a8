/*
 * Tests DeviceIcon with a fetch whose answers are given by hand, so that downloads can end in any
 * order or fail. The drawing is read back from the address of the img element.
 */
import { act, render } from '@testing-library/react'
import { DeviceIcon } from './SvgPicture'

/**
 * Holds the resolve function of each request by its address, until `answer` calls it.
 */
const answers = new Map<string, (response: unknown) => void>()
const answer = (address: string, text: string, status = 200) =>
  act(async () => answers.get(address)!({ ok: status < 400, status, text: async () => text }))
const drawing = () => decodeURIComponent(document.querySelector('img')?.getAttribute('src') ?? '')
const icon = (name: string) => <DeviceIcon source={{ uri: `/${name}` }} style={{ width: 20, height: 20 }} />

beforeEach(() => {
  global.fetch = jest.fn(
    (address) => new Promise((resolve) => answers.set(String(address), resolve)),
  ) as never
})

test('a drawing stays until the next one is there; late answers and error pages change nothing', async () => {
  const { rerender } = render(icon('svg/a'))
  await answer('/svg/a', '<svg><path id="a"/></svg>')
  expect(drawing()).toMatch(/id="a"\/><style>.*<\/style><\/svg>$/)

  rerender(icon('svg/b'))
  rerender(icon('svg/c'))
  await answer('/svg/c', '<svg><path id="c"/></svg>')
  // This answer comes after the address has moved on to c, so the effect that asked for b drops
  // it.
  await answer('/svg/b', '<svg><path id="b"/></svg>')
  expect(drawing()).toContain('id="c"')
  rerender(icon('svg/d'))
  await answer('/svg/d', '<svg>gone</svg>', 404)
  expect(drawing()).toContain('id="c"')
  rerender(icon('svg/e'))
  // The status is 200, so the text replaces c; as it has no svg tag, nothing is drawn.
  await answer('/svg/e', '<html>a page</html>')
  expect(document.querySelector('img')).toBeNull()
})

test('other pictures are shown as they are', () => {
  render(icon('pump.png'))
  expect(fetch).not.toHaveBeenCalled()
  expect(drawing()).toBe('/pump.png')
})
