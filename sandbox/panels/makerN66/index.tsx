import { MakerPanel } from '../shared/maker/MakerPanel.tsx'

export default MakerPanel
