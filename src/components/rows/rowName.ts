import { createContext } from 'react'

/** Label of the surrounding row: the accessible name of a switch or check box in it. */
export const RowName = createContext<string | undefined>(undefined)
