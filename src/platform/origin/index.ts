import { type TurboModule, TurboModuleRegistry } from 'react-native'

interface SourceCode extends TurboModule {
  getConstants(): { scriptURL: string | null }
}

/** Development builds find the sandbox on the computer where Metro runs, at the port of `host`. */
export function sandboxOrigin(host: string) {
  const source = TurboModuleRegistry.get<SourceCode>('SourceCode')?.getConstants().scriptURL
  const machine = source?.match(/^http:\/\/(\[.+?\]|[^/:]+)/)?.[1]
  return `http://${machine ? host.replace(/^[^:]+/, machine) : host}`
}
