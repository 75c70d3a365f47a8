import type { Resource } from '../http.ts'
import { babyProfiles } from './babies.ts'
import { verification } from './codes.ts'
import { crashes } from './crashes.ts'
import { deviceLogs } from './deviceLogs.ts'
import { devices } from './devices.ts'
import { login } from './login.ts'
import { makerData } from './makerRecords.ts'
import { openApiDevices } from './openApiDevices.ts'
import { sandboxPage } from './page.ts'
import { parties } from './parties.ts'
import { pictures } from './pictures.ts'
import { profile } from './profile.ts'
import { session } from './session.ts'
import { deviceShares } from './shares.ts'
import { termsOfUse } from './terms.ts'
import { upload } from './upload.ts'

export const resources: Resource[] = [
  // These two also watch all other calls.
  deviceShares,
  deviceLogs,
  session,
  verification,
  login,
  profile,
  babyProfiles,
  parties,
  pictures,
  termsOfUse,
  upload,
  openApiDevices,
  devices,
  makerData,
  crashes,
  sandboxPage,
]
