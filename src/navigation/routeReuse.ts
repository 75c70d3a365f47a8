import type { NavigationAction, NavigationState, ParamListBase, Router } from '@react-navigation/native'

type Payload = { name?: string; params?: object; key?: string; merge?: boolean; pop?: boolean }

/**
 * Makes every `navigate` of a stack go back to the route when the stack holds it already, with its parameters kept
 * and the new ones laid over them. A `key` in the payload tells several routes of one name apart.
 */
export function withRouteReuse<S extends NavigationState<ParamListBase>, A extends NavigationAction>(
  router: Router<S, A>,
): Partial<Router<S, A>> {
  return {
    getStateForAction(state, action, options) {
      if (action.type !== 'NAVIGATE') return router.getStateForAction(state, action, options)
      const { key, ...payload } = action.payload as Payload
      const at = key ? state.routes.findIndex((route) => route.key === key) : -1
      if (at >= 0) {
        const route = state.routes[at]
        const params = payload.params ? { ...route.params, ...payload.params } : route.params
        return { ...state, index: at, routes: [...state.routes.slice(0, at), { ...route, params }] } as S
      }
      if (!key) {
        const backAction = { ...action, payload: { pop: true, merge: true, ...withoutUndefined(payload) } }
        return router.getStateForAction(state, backAction, options)
      }
      const nextState = router.getStateForAction(state, { ...action, type: 'PUSH', payload }, options)
      if (!nextState) return nextState
      const last = nextState.routes.length - 1
      const routes = nextState.routes.map((route, i) => (i === last ? { ...route, key } : route))
      return { ...nextState, routes } as S
    },
  }
}

const withoutUndefined = (record: object) =>
  Object.fromEntries(Object.entries(record).filter(([, value]) => value !== undefined))
