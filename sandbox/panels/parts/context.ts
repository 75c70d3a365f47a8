import { type PanelProps, React } from '../names.ts'
import { type Look, light } from './look.ts'

/** What every part of a panel may need. */
export interface Panel extends Omit<PanelProps['screenProps'], 'callService'> {
  look: Look
  /** Answers at once or later, as the app does. */
  callService: (name: string, ...args: any[]) => any
}

/** Parts may also stand in a page of the app, such as a scene's; there is no panel then. */
export const PanelContext = React.createContext<Partial<Panel>>({ look: light, localeLanguage: 'en' })

export const usePanel = () => React.useContext(PanelContext) as Panel
