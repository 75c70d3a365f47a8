/*
 * Gathers the resources of the sandbox into one list. A resource is a function that gets the app,
 * and mostly the world, and adds its own routes, as `help` and `familyHomes` do. The names often
 * differ from those of the modules: `verification` comes from `codes.ts`, `messageCentre` from
 * `reports.ts` and `makerData` from `makerRecords.ts`. Importing a resource here isn't enough; it
 * has to be in the list as well.
 */
import type { Resource } from '../http.ts'
import { announcements } from './announcements.ts'
import { feedingAssistant } from './assistant.ts'
import { babyProfiles } from './babies.ts'
import { verification } from './codes.ts'
import { community } from './community.ts'
import { contacts } from './contacts.ts'
import { countedDevices } from './countedDevices.ts'
import { crashes } from './crashes.ts'
import { deviceAlarms } from './deviceAlarms.ts'
import { deviceLogs } from './deviceLogs.ts'
import { devices } from './devices.ts'
import { externalServices } from './externalServices.ts'
import { feedings } from './feedings.ts'
import { formulaArchive } from './formula.ts'
import { growth } from './growth.ts'
import { help } from './help.ts'
import { familyHomes } from './homes.ts'
import { libraries } from './libraries.ts'
import { login } from './login.ts'
import { makerData } from './makerRecords.ts'
import { otherMakers } from './makers.ts'
import { ownModes } from './modes.ts'
import { userNotices } from './notices.ts'
import { openApiDevices } from './openApiDevices.ts'
import { sandboxPage } from './page.ts'
import { panels } from './panels.ts'
import { payments } from './payments.ts'
import { pictures } from './pictures.ts'
import { profile } from './profile.ts'
import { pumpingData } from './pumpRecords.ts'
import { scannedCodes } from './qrCodes.ts'
import { appReleases } from './releases.ts'
import { messageCentre } from './reports.ts'
import { rooms } from './rooms.ts'
import { scenes } from './scenes.ts'
import { session } from './session.ts'
import { setup } from './setupReports.ts'
import { sharePages } from './sharePages.ts'
import { deviceShares } from './shares.ts'
import { shop } from './shop.ts'
import { termsOfUse } from './terms.ts'
import { deviceTimers } from './timers.ts'
import { upload } from './upload.ts'
import { vaccines } from './vaccines.ts'
import { voicePlatforms } from './voicePlatforms.ts'
import { wallet } from './wallet.ts'
import { weather } from './weather.ts'
import { yearlyReports } from './yearlyReports.ts'

/**
 * The order is part of the behaviour: a resource whose middleware has to run for the calls of
 * others must stand before them. A new resource without such middleware can go further down, next
 * to related ones. Moving one of the first entries behind a resource that answers calls itself
 * could keep its middleware from seeing those calls.
 */
export const resources: Resource[] = [
  // First, since their middleware also runs for the calls of all others.
  deviceShares,
  deviceLogs,
  messageCentre,
  session,
  verification,
  login,
  profile,
  help,
  voicePlatforms,
  babyProfiles,
  externalServices,
  pictures,
  libraries,
  panels,
  termsOfUse,
  upload,
  openApiDevices,
  deviceTimers,
  devices,
  deviceAlarms,
  makerData,
  otherMakers,
  pumpingData,
  feedings,
  growth,
  vaccines,
  formulaArchive,
  countedDevices,
  ownModes,
  familyHomes,
  rooms,
  scenes,
  contacts,
  userNotices,
  announcements,
  yearlyReports,
  community,
  feedingAssistant,
  shop,
  weather,
  wallet,
  payments,
  crashes,
  appReleases,
  setup,
  sharePages,
  scannedCodes,
  sandboxPage,
]
