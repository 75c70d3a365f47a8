import { type PanelProps, React } from '../published.ts'
import { type Look, light } from './look.ts'

/** The panel's props, and its colours. */
export interface Panel extends Omit<PanelProps['screenProps'], 'callService'> {
  look: Look
  /** Returns a value or a promise, depending on the call. */
  callService: (name: string, ...args: any[]) => any
}

/** The default is for components that the app shows outside a panel, such as in the scene editor. */
export const PanelContext = React.createContext<Partial<Panel>>({ look: light, localeLanguage: 'en' })

export const usePanel = () => React.useContext(PanelContext) as Panel
