import { encode } from 'fast-png'
// With its ending, this is the module for phones instead of the one for browsers.
import { pixels } from './index.ts'

let mockPicture = ''
jest.mock('expo-image-manipulator', () => ({
  SaveFormat: {},
  ImageManipulator: {
    manipulate: () => ({
      resize: () => ({ renderAsync: async () => ({ saveAsync: async () => ({ base64: mockPicture }) }) }),
    }),
  },
}))

test.each([
  [8, Uint8Array.of(255, 128, 0)],
  [16, Uint16Array.of(0xffff, 0x8012, 0x0034)],
] as const)('a picture with %i bits a colour is read', async (depth, data) => {
  mockPicture = Buffer.from(encode({ width: 1, height: 1, channels: 3, depth, data })).toString('base64')
  const { data: read } = await pixels.read('', { width: 1 })
  expect([...read]).toEqual([255, 128, 0])
})
