import { type TurboModule, TurboModuleRegistry } from 'react-native'

interface SourceCode extends TurboModule {
  getConstants(): { scriptURL: string | null }
}

/** A development build finds the sandbox on the machine that its program came from, at the given host's port. */
export function sandboxOrigin(host: string) {
  const source = TurboModuleRegistry.get<SourceCode>('SourceCode')?.getConstants().scriptURL
  const machine = source?.match(/^http:\/\/(\[.+?\]|[^/:]+)/)?.[1]
  return `http://${machine ? host.replace(/^[^:]+/, machine) : host}`
}
