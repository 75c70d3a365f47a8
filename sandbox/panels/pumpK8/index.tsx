import type { Values } from '../members.ts'
import { otherPump } from '../shared/otherPump.tsx'

const renamed = (values: Values = {}, rename: (name: string) => string[]): Values =>
  Object.fromEntries(Object.entries(values).flatMap(([name, value]) => rename(name).map((to) => [to, value])))

/** This pump has a level for each side; the panel moves both together. */
const toPanel = (name: string) => [name, ...(name.startsWith('left_level_') ? [name.slice(5)] : [])]
const toPump = (name: string) => (name.startsWith('level_') ? [`left_${name}`, `right_${name}`] : [name])

const told = <T extends { data?: Values } | undefined>(report: T): T =>
  report && { ...report, data: renamed(report.data, toPanel) }

export default otherPump('pumpK8', (screenProps) => ({
  ...screenProps,
  deviceData: told(screenProps.deviceData),
  groupDeviceData: Object.fromEntries(
    Object.entries(screenProps.groupDeviceData).map(([id, report]) => [id, told(report)] as const),
  ),
  callService: (name: string, ...args: any[]) =>
    screenProps.callService(name, ...(name === 'sendCmd' ? [renamed(args[0], toPump)] : args)),
}))
