import { createContext, useContext } from 'react'
import { type RootStores, stores } from './registry'

/** The store registry. Some stores are only created when they are first read. */
export const StoresContext = createContext<RootStores>(stores)

export const useStore = () => useContext(StoresContext)
