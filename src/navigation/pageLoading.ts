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

/** After so long people see that something is on its way. */
const SLOW = 1000
const LONGEST = 20_000

interface Opening {
  action: NavigationAction
  names: string[]
}

/** What waits for files, in order. */
let queue: Opening[] = []
let isOpening = false

/** The pages that an action opens: its own or, of a whole stack, all; and the tab that is asked for with them. */
function pagesIn({ payload }: NavigationAction): string[] {
  const { name, params, routes = [] }: Payload = payload ?? {}
  return [name, params?.screen, ...routes.map((route) => route.name)].filter(
    (page) => typeof page === 'string',
  )
}
type Payload = { name?: string; params?: { screen?: unknown }; routes?: { name: string }[] }

const place = () => container.getCurrentRoute()?.key

/** Opens what waits, and what is asked for meanwhile. */
async function openAll(openings: Opening[]) {
  try {
    for (const { action, names } of openings) {
      const from = place()
      const files = Promise.all([...names.map(loadScreen), loadAllFonts()])
      await whileLoading(Promise.race([files, tooLong()]), '', SLOW)
      // Whoever has gone elsewhere in the meantime doesn't want it any more.
      if (openings !== queue || place() !== from) break
      open(action)
    }
  } catch (error) {
    if (openings === queue) void tellMissing(error)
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

const tooLong = async () => {
  await wait(LONGEST)
  throw new Error('The file of a page took too long.')
}

async function tellMissing(error: unknown) {
  // A page that the former build had is gone with it.
  if (await isReplaced()) return restartApp()
  void crashReporter.report(error)
  Toast.fail(translate('LOAD_FAILED_PLS_RETRY'))
}

/** Makes a navigator open a page once its file is there. Until then the former one stays. */
export const withPageLoading = <S extends NavigationState, A extends NavigationAction>(
  router: Router<S, A>,
): Partial<Router<S, A>> => ({
  getStateForAction(state, action, options) {
    const names = pagesIn(action)
    if (isOpening || !options.routeNames.includes(names[0])) {
      return router.getStateForAction(state, action, options)
    }
    // A new stack doesn't wait for what was to come upon the old one.
    if (action.type === 'RESET') queue = []
    if (!queue.length && names.every(isLoaded)) return router.getStateForAction(state, action, options)
    queue.push({ action: { ...action, target: state.key }, names })
    if (queue.length === 1) void openAll(queue)
    return state
  },
})
