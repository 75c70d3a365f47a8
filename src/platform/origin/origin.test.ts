/**
 * Checks the phones' way to find the sandbox: the machine comes from the script's address, the
 * port from the argument. `mockSource` is read at each call, so each row can set its own.
 */
let mockSource: string | null
jest.mock('react-native-web/dist/index', () => ({
  TurboModuleRegistry: { get: () => ({ getConstants: () => ({ scriptURL: mockSource }) }) },
}))

const { sandboxOrigin } = jest.requireActual('./index.ts')

// The brackets keep the colons of an IPv6 address from being taken for the port. Sources without
// an http address leave the argument's host unchanged.
test.each([
  ['http://192.168.1.5:8081/index.bundle?platform=android', 'http://192.168.1.5:8090'],
  ['http://[fe80::1]:8081/index.bundle', 'http://[fe80::1]:8090'],
  ['http://localhost:8081/index.bundle', 'http://localhost:8090'],
  ['assets://index.android.bundle', 'http://10.0.2.2:8090'],
  [null, 'http://10.0.2.2:8090'],
])('JavaScript from %s finds the sandbox at %s', (source, origin) => {
  mockSource = source
  expect(sandboxOrigin('10.0.2.2:8090')).toBe(origin)
})
