import type { Resource } from '../http.ts'
import { babyProfiles } from './babies.ts'
import { verification } from './codes.ts'
import { login } from './login.ts'
import { openApiDevices } from './openApiDevices.ts'
import { parties } from './parties.ts'
import { profile } from './profile.ts'
import { session } from './session.ts'
import { termsOfUse } from './terms.ts'
import { upload } from './upload.ts'

export const resources: Resource[] = [
  session,
  verification,
  login,
  profile,
  babyProfiles,
  parties,
  termsOfUse,
  upload,
  openApiDevices,
]
