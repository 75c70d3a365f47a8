import { isReplaced } from '.'

const page = (file: string) => `<script src="${file}" defer></script>`

test.each([
  ['the same', page('/app-1.js'), false],
  ['another', page('/app-2.js'), true],
])('with %s build on the server', async (_name, served, replaced) => {
  // The second script was loaded later, and isn't in the HTML.
  document.body.innerHTML = `${page('/app-1.js')}<script src="/pages-1.js"></script>`
  window.fetch = jest.fn(async () => ({ ok: true, text: async () => served })) as never
  expect(await isReplaced()).toBe(replaced)
})
