import {
  createNavigationContainerRef,
  type NavigationAction,
  type NavigationState,
  type ParamListBase,
  type Router,
} from '@react-navigation/native'
import { translate } from '@/config/i18n/translate'
import { wait } from '@/config/utils/wait'
import { crashReporter } from '@/platform/crashReporter'
import { isReplaced } from '@/platform/release'
import { restartApp } from '@/services/restartApp'
import { Toast, whileLoading } from '@/services/toast'
import { loadAllFonts } from '@/theme/loadFonts'
import { isLoaded, loadScreen } from './screens'

export const container = createNavigationContainerRef<ParamListBase>()

const LOADING_BOX_DELAY = 1000
const LOAD_TIMEOUT = 20_000

interface QueuedAction {
  action: NavigationAction
  names: string[]
}

/** Navigation actions that wait until the files of their pages are loaded, in order. */
let queue: QueuedAction[] = []
let isOpening = false

/** Names of all pages that an action opens: one page, a whole new stack, or a tab. */
function pagesIn({ payload }: NavigationAction): string[] {
  const { name, params, routes = [] }: Payload = payload ?? {}
  return [name, params?.screen, ...routes.map((route) => route.name)].filter(
    (page) => typeof page === 'string',
  )
}
type Payload = { name?: string; params?: { screen?: unknown }; routes?: { name: string }[] }

const currentPage = () => container.getCurrentRoute()?.key

/** Opens the queued pages one after the other, also those that are queued meanwhile. */
async function openAll(openings: QueuedAction[]) {
  try {
    for (const { action, names } of openings) {
      const from = currentPage()
      const files = Promise.all([...names.map(loadScreen), loadAllFonts()])
      await whileLoading(Promise.race([files, timeout()]), '', LOADING_BOX_DELAY)
      // Nothing more opens once the user has moved to another page.
      if (openings !== queue || currentPage() !== from) break
      open(action)
    }
  } catch (error) {
    if (openings === queue) void handleFailure(error)
  }
  openings.length = 0
}

function open(action: NavigationAction) {
  isOpening = true
  try {
    container.dispatch(action)
  } finally {
    isOpening = false
  }
}

const timeout = async () => {
  await wait(LOAD_TIMEOUT)
  throw new Error('Loading the file of a page has timed out.')
}

async function handleFailure(error: unknown) {
  // A new release may have removed the file: a restart loads that release.
  if (await isReplaced()) return restartApp()
  void crashReporter.report(error)
  Toast.fail(translate('LOAD_FAILED_PLS_RETRY'))
}

/** Makes a navigator open a page only once its file is loaded. Until then the current page stays. */
export const withPageLoading = <S extends NavigationState, A extends NavigationAction>(
  router: Router<S, A>,
): Partial<Router<S, A>> => ({
  getStateForAction(state, action, options) {
    const names = pagesIn(action)
    if (isOpening || !options.routeNames.includes(names[0])) {
      return router.getStateForAction(state, action, options)
    }
    // A new stack cancels the pages that were to open on the old one.
    if (action.type === 'RESET') queue = []
    if (!queue.length && names.every(isLoaded)) return router.getStateForAction(state, action, options)
    queue.push({ action: { ...action, target: state.key }, names })
    if (queue.length === 1) void openAll(queue)
    return state
  },
})
