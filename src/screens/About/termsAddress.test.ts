import { changeWebsiteUrl } from './termsAddress'

test('only a whole "cos" in the host names the website', () => {
  expect(changeWebsiteUrl('https://terms.cos.ap-x.example.com/cosy.cost.html')).toBe(
    'https://terms.cos-website.ap-x.example.com/cosy.cost.html',
  )
})
