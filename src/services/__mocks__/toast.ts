// Replaces the functions of `Toast` by mocks, so that tests can check which messages were shown.
const toast = jest.requireActual<typeof import('../toast')>('../toast')
for (const name of Object.keys(toast.Toast) as (keyof typeof toast.Toast)[]) toast.Toast[name] = jest.fn()

export const { Toast, showRefusal, showServerMessage, whileLoading } = toast
