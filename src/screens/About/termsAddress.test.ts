/*
 * Checks that whole pieces are compared: "cos" changes, while "com/cosy" and "cost" stay.
 */
import { changeWebsiteUrl } from './termsAddress'

test('only a "cos" between dots is replaced in an address', () => {
  expect(changeWebsiteUrl('https://terms.cos.ap-x.example.com/cosy.cost.html')).toBe(
    'https://terms.cos-website.ap-x.example.com/cosy.cost.html',
  )
})
