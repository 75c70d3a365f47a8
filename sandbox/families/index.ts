import { languageOf } from '../language.ts'
import type { Family } from './family.ts'
import { lily } from './lily.ts'
import { xiaoman } from './xiaoman.ts'

/** The families of a new world. */
export const families: Family[] = [xiaoman, lily]

/** The accounts to try the app with, one a family. */
export const demos = families.map(({ people: [person] }) => person)

export const familyOf = (uid: string) => families.find(({ people }) => people.some((one) => one.uid === uid))

/** The family that speaks a language. */
export const familySpeaking = (wish?: string) =>
  families.find(({ language }) => language === languageOf(wish))!
