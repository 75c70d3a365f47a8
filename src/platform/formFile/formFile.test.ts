/*
 * Sends a picked file through `appendFile` and then through the converter in Expo's `fetch` code,
 * and compares the whole multipart body line by line. The mocked `File` answers with its own
 * address as content, so the body shows that the bytes were read from the picked `uri`.
 */
import { convertFormDataAsync } from 'expo/src/winter/fetch/convertFormData'
import { appendFile } from './index.ts'

jest.mock('expo-file-system', () => ({
  File: function File(uri: string) {
    return { bytes: async () => new TextEncoder().encode(`content of ${uri}`) }
  },
}))

test('a phone’s request contains the picked file with its name and type', async () => {
  const parts: [string, unknown][] = []
  // React Native's FormData keeps the object; a browser's would turn it into text.
  const form = { append: (...part: [string, unknown]) => parts.push(part), entries: () => parts }
  const uri = 'content://media/external/images/media/12'
  await appendFile(form as unknown as FormData, 'file', { uri, type: 'image/jpg', name: '宝宝.jpg' })

  // The given boundary makes the body predictable. The last empty string stands for the line break
  // after the closing boundary.
  const { body } = await convertFormDataAsync(form as unknown as FormData, 'edge')
  expect(new TextDecoder().decode(body).split('\r\n')).toEqual([
    '--edge',
    `content-disposition: form-data; name="file"; filename="${encodeURIComponent('宝宝.jpg')}"`,
    'content-type: image/jpg',
    '',
    `content of ${uri}`,
    '--edge--',
    '',
  ])
})
