import type { Resource } from '../http.ts'
import { openApiDevices } from './openApiDevices.ts'
import { session } from './session.ts'
import { termsOfUse } from './terms.ts'
import { upload } from './upload.ts'

export const resources: Resource[] = [session, termsOfUse, upload, openApiDevices]
