/*
 * Checks the helpers for colours, texts, numbers, comparisons, versions of the platform and data
 * URLs with fixed inputs and results. Most checks are tables in which a row pairs an input with
 * its expected answer, so a new edge case is a new row. The helpers are called directly; only the
 * local network check needs the React Native platform values replaced first.
 */
import { Platform } from 'react-native'
import {
  HEXtoRGB,
  HEXtoRGBString,
  HEXtoRGBtransparent,
  hsb2rgb,
  RGBToTransparent,
  RGBtoHex,
  rgb2hsb,
  rgba2hex,
} from './colours'
import { dataURLtoBlob } from './images.web'
import { needLocalNetwork } from './localNetwork'
import { createUUID32, cutStringByByteLength, formattingNum, getNFCParamP, getPasswordText } from './text'
import { readNumber } from './typedNumber'
import { compareArrayIsSame, compareObject } from './values'

// The conversions run while the table is built, so a helper that throws stops the whole file from
// loading instead of failing one row. Input that can't be read comes back as it is, in lower case,
// or as a fallback.
test.each([
  [HEXtoRGB('#0A0'), { r: 0, g: 170, b: 0 }],
  [HEXtoRGB('RED'), 'red'],
  [HEXtoRGB('#12345'), '#12345'],
  [HEXtoRGBString(undefined), 'rgb(255, 255, 255)'],
  [HEXtoRGBtransparent('#FFF'), 'rgba(255, 255, 255, 0.2)'],
  [RGBToTransparent('rgba(10,20,30,0.5)'), 'rgba(10, 20, 30, 0.2)'],
  [RGBToTransparent('rgb(10,20,30)'), 'rgba(255,255,255,0.2)'],
  [rgba2hex('rgba(255, 128, 0, 0.5)'), '#ff8000'],
  [rgba2hex('blue'), undefined],
  [RGBtoHex({ r: 0, g: 0, b: 0 }), '#000000'],
  [RGBtoHex({ r: 0, g: 0, b: 0, a: 0 }), 'transparent'],
])('colour %#', (colour, expected) => expect(colour).toEqual(expected))

// The grey triple has equal channels and so no hue of its own; it covers the case where the spread
// between the channels is zero.
test('a colour stays the same when it is converted to hue, saturation and brightness and back', () => {
  for (const [r, g, b] of [
    [240, 138, 87],
    [10, 200, 30],
    [3, 4, 250],
    [250, 4, 90],
    [128, 128, 128],
  ]) {
    const { H, S, B } = rgb2hsb(r, g, b)
    expect(hsb2rgb(H, S, B)).toEqual({ r, g, b })
  }
})

// The limit counts UTF-8 bytes, and the dots come on top of it. A Chinese character takes three
// bytes: six make 18, and a seventh would make 21, over the limit of 20.
test.each([
  ['a'.repeat(20), 20, 'a'.repeat(20)],
  ['a'.repeat(21), 20, `${'a'.repeat(20)}...`],
  ['共享设备管理页面', 20, '共享设备管理...'],
  ['\u007f\u0080', 2, '\u007f...'],
])('%s within %d bytes', (text, limit, expected) => expect(cutStringByByteLength(text, limit)).toBe(expected))

test('texts made of numbers and bytes', () => {
  // Only the last two digits are kept, so 123 becomes 23.
  expect([0, 12, 123].map(formattingNum)).toEqual(['00', '12', '23'])
  // The bytes are read as one number with the highest first: 0x0fff is 4095.
  expect(getPasswordText([0x0f, 0xff])).toBe('4095')
  expect(getPasswordText([])).toBe('')
  expect(createUUID32()).toMatch(/^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/)
  // The two bytes are running ends, not lengths: 2 for the first text, then 2 + 4 = 6.
  expect(getNFCParamP('ab', 'cdef')).toBe(btoa('\u0002\u0006'))
})

test('lists and objects are compared by their entries', () => {
  const same = (a: number, b: number) => a === b
  // The comparison goes one way: both entries of the first list find the 1 in the second, and
  // nobody looks for the 2.
  expect(compareArrayIsSame([1, 1], [1, 2], same)).toBe(true)
  expect(compareArrayIsSame([1], [1, 2], same)).toBe(false)
  expect(compareObject({ a: 1 }, { a: 1, b: 2 })).toBe(true)
  // A field that holds undefined differs from a field that is absent.
  expect(compareObject({ a: undefined }, {})).toBe(false)
})

test.each([
  ['android', 34, false],
  ['ios', '14.2', true],
  ['ios', '13.7', false],
])('%s %s asks for the local network: %s', (OS, Version, expected) => {
  jest.replaceProperty(Platform, 'OS', OS as never)
  // Restoring the mocks doesn't undo this definition, so each row sets its own version.
  Object.defineProperty(Platform, 'Version', { value: Version, configurable: true })
  expect(needLocalNetwork()).toBe(expected)
  jest.restoreAllMocks()
})

test('a data URL becomes bytes of its type', () => {
  // The four base64 characters decode to two bytes, as the padding sign stands for none.
  expect(dataURLtoBlob('data:image/png;base64,aGk=')).toMatchObject({ size: 2, type: 'image/png' })
  expect(dataURLtoBlob('data,aGk=')).toBeUndefined()
})

// A single comma counts as the decimal sign, but a comma together with a point is refused rather
// than taken for a thousands separator.
test.each([
  ['12.5', 12.5],
  [' 12 ', 12],
  ['3,5', 3.5],
  ['.5', 0.5],
  ['50.5cm', 50.5],
  ['-3', -3],
  ['1.2.3', undefined],
  ['1,234.5', undefined],
  [',', undefined],
  ['', undefined],
])('"%s" is the number %s', (text, number) => expect(readNumber(text)).toBe(number))
