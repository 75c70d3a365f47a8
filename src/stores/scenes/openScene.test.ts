/*
 * Checks whether opening a scene ends in a navigation, an error message or neither. `begin` builds
 * the stores, starts `openScene` and hands out `bring`, with which a case decides when the panels
 * arrive. Before that, a case may change the scene or the pages, so that the outcome depends on
 * what happened during the wait.
 */
import { setNavigation } from '@/services/navigation'
import { Toast } from '@/services/toast'
import { openScene } from './openScene'

jest.mock('@/services/products/productService', () => {
  const products: Record<string, object> = {
    own: { productKey: 'own', templateDownloadUrl: 'own.zip' },
    borrower: { productKey: 'borrower', templateDownloadUrl: 'none.zip', useOtherProductTemplate: 'own' },
    plain: { productKey: 'plain' },
  }
  return {
    getItemForPk: (key: string) => products[key],
    // Falls back to the product itself when it borrows no template.
    panelProductOf: (product: { useOtherProductTemplate?: string }) =>
      products[product.useOtherProductTemplate ?? ''] ?? product,
  }
})

const command = (productKey: string) => ({ controlDevice: { cmds: [{ productKey }] } })
const routes = [{ key: 'list', name: 'ScenesScreen' }]
const navigate = jest.fn()
const fail = jest.spyOn(Toast, 'error').mockImplementation()

function begin() {
  const scenes = {
    detail: {},
    selectAuto: async () => {
      // Sets a new object, so that a scene begun meanwhile, which replaces `detail`, can be told
      // apart by identity.
      scenes.detail = { id: 7 }
      // Of these four, only "borrower" leads to a panel: "plain" has no template, "gone" is no
      // known product, and the last action has no device. With the condition's "own" that makes
      // the two expected entries.
      const actions = [command('borrower'), command('plain'), command('gone'), {}]
      return { success: true, data: { actions, conditionDeviceReport: [{ productKey: 'own' }] } }
    },
  }
  let bring = (_panels: unknown[]) => {}
  const templates = {
    asyncGetComponents: jest.fn(() => new Promise<unknown[]>((done) => (bring = done))),
  }
  const stores = { homes: { current: 1 }, favorites: { data: [] }, scenes, templates }
  setNavigation({ routes: () => [...routes], navigate } as never)
  return {
    scenes,
    templates,
    opening: openScene(stores as never, 7, true),
    // Looks up `bring` when called, since the real resolver is assigned only once the panels are
    // requested.
    bring: (it: unknown[]) => bring(it),
  }
}

/**
 * A timer fires after the pending promise callbacks, so the scene is loaded and its panels are
 * requested by then. Without this pause `bring` would still do nothing, and `opening` would never
 * resolve.
 */
const settled = () => new Promise((done) => setTimeout(done))

test.each([
  { what: 'opens once the panels are there', panels: [{}, {}], opens: 1, fails: 0 },
  { what: 'stays and tells when a panel is missing', panels: [{}, null], opens: 0, fails: 1 },
  {
    what: 'stays silently when a new scene was begun meanwhile',
    panels: [{}, {}],
    meanwhile: ({ scenes }: ReturnType<typeof begin>) => (scenes.detail = {}),
    opens: 0,
    fails: 0,
  },
  {
    what: 'stays silently when somebody has gone elsewhere',
    panels: [{}, null],
    // `routes` is shared and not restored, so a case placed after this one would start with the
    // added page.
    meanwhile: () => routes.push({ key: 'other', name: 'My' }),
    opens: 0,
    fails: 0,
  },
])('a scene $what', async ({ panels, meanwhile, opens, fails }) => {
  // Clears the counts but keeps the replaced implementation of `Toast.error`, which is set just
  // once for all cases.
  jest.clearAllMocks()
  const run = begin()
  await settled()
  // A product that borrows another's panel needs that one; one without a panel needs none.
  expect(run.templates.asyncGetComponents.mock.calls).toEqual([
    [[expect.objectContaining({ productKey: 'own' }), expect.objectContaining({ productKey: 'own' })]],
  ])
  meanwhile?.(run)
  run.bring(panels)
  await run.opening
  expect([navigate.mock.calls.length, fail.mock.calls.length]).toEqual([opens, fails])
})
