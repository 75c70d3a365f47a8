const page = (...files: string[]) => files.map((file) => `<script src="${file}"></script>`).join('')

test.each([
  ['the same', page('/app-1.js'), false],
  ['another', page('/app-2.js'), true],
])('with %s build on the server', async (_name, served, replaced) => {
  document.body.innerHTML = page('/app-1.js')
  let isReplaced = async () => false
  jest.isolateModules(() => {
    isReplaced = require('./index').isReplaced
  })
  // Files that are fetched later bring scripts of their own.
  document.body.innerHTML += page('/pages-1.js')
  window.fetch = jest.fn(async () => ({ ok: true, text: async () => served })) as never
  expect(await isReplaced()).toBe(replaced)
})
