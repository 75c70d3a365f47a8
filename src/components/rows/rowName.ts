import { createContext } from 'react'

/** What a row is about: a switch or box in it bears that name for people who can't see it. */
export const RowName = createContext<string | undefined>(undefined)
