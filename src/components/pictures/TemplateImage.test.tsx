/*
 * Tests how picture addresses are resolved against a panel's folder, by the function alone, by the
 * component and by the static getSize. The file service is replaced by one that returns the path
 * it gets, in some tests with a scheme before it, so the results show which folder was used.
 */
import { render, waitFor } from '@testing-library/react'
import { Image } from 'react-native'
import { files } from '@/platform/files'
import { stores } from '@/stores/registry'
import { PanelFolder, TemplateImage, transformUri } from './TemplateImage'

// Complete addresses stay as they are. A relative one gets the folder in front, after the marker
// and the path segment behind it have been removed.
test.each([
  ['https://a.test/x.png', 'https://a.test/x.png'],
  ['file:///x.png', 'file:///x.png'],
  ['data:image/png;base64,AA//', 'data:image/png;base64,AA//'],
  ['img/a.png', 'panels/one/img/a.png'],
  ['__quenmarNetComponent__/menu/img/a.png', 'panels/one/img/a.png'],
])('%s is found at %s', async (address, place) => {
  jest.spyOn(files, 'uri').mockImplementation(async (path) => path)
  expect(await transformUri(address, 'panels/one')).toBe(place)
})

test('a picture comes from the folder of the panel that draws it, even if another panel is in front', async () => {
  jest.spyOn(files, 'uri').mockImplementation(async (path) => `https://${path}`)
  stores.templates.register('top', () => null)
  // Puts another panel in front; the folder from the context must win, as the current panel's
  // folder is only used when the context is empty.
  stores.templates.setCurrent('top')
  const { container } = render(
    <PanelFolder value="panels/below">
      <TemplateImage source={{ uri: 'a.png' }} style={{ width: 1, height: 1 }} />
    </PanelFolder>,
  )
  await waitFor(() => expect(container.innerHTML).toContain('https://panels/below/a.png'))
})

test('`getSize` works for a panel’s pictures as in React Native, with callbacks or a promise', async () => {
  jest.spyOn(files, 'uri').mockImplementation(async (path) => `https://${path}`)
  jest
    .spyOn(Image, 'getSize')
    .mockImplementation(((uri: string, onSize: (...size: number[]) => void) =>
      onSize(uri.length, 7)) as never)
  const onSize = jest.fn()
  TemplateImage.getSize('img/a.png', onSize)
  // The mocked width is the length of the address, 20 characters here, which proves that the
  // address arrived unchanged.
  expect(await TemplateImage.getSize('https://a.test/b.png')).toEqual({ width: 20, height: 7 })
  // With a callback getSize returns nothing to wait for, so the test polls until the callback has
  // run.
  await waitFor(() => expect(onSize).toHaveBeenCalledWith(expect.any(Number), 7))
})
