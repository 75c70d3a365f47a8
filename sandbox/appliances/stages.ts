import { type Fault, ordersOf } from '../orders.ts'
import type { World } from '../world.ts'
import type { Appliance } from './appliance.ts'

/** The steps of setting up an appliance, in order. Without Wi-Fi it is only connected and bound. */
const STAGES = {
  connect: 'Connecting',
  send: 'Sending the network',
  receive: 'Taking the network',
  router: 'Joining the network',
  cloud: 'Reaching the cloud',
  bind: 'Binding',
}
export type Stage = keyof typeof STAGES

const TROUBLES: [key: string, name: string, fault: Omit<Fault, 'path'>][] = [
  ['late', 'takes ten seconds more', { delay: 10_000 }],
  ['fails', 'fails', { code: 500 }],
  ['silent', 'never answers', { silent: true }],
]

const pathOf = ({ id }: Appliance, stage = '') => `settingUp/${id}/${stage}`

/** The trouble that a test or a person has ordered for this stage of this appliance. */
export const troubleAt = (world: World, appliance: Appliance, stage: Stage) =>
  ordersOf(world).next(pathOf(appliance, stage))

// --- On the sandbox's page

export const AS_USUAL = 'usual'

const choicesFor = (appliance: Appliance) =>
  Object.entries(STAGES)
    .filter(([stage]) => appliance.model.wifi || stage === 'connect' || stage === 'bind')
    .flatMap(([stage, title]) =>
      TROUBLES.map(([key, name, fault]) => ({
        key: `${stage}-${key}`,
        title: `${title} ${name}`,
        fault: { ...fault, path: pathOf(appliance, stage) },
      })),
    )

export const troublesOf = (appliance: Appliance) =>
  choicesFor(appliance).map(({ key, title }) => [key, title])

export const chosenTrouble = (world: World, appliance: Appliance) =>
  choicesFor(appliance).find(({ fault }) =>
    ordersOf(world).faults.some((one) => JSON.stringify(one) === JSON.stringify(fault)),
  )?.key ?? AS_USUAL

/** The chosen trouble stays until another one is chosen. */
export function chooseTrouble(world: World, appliance: Appliance, key: string) {
  const { faults } = ordersOf(world)
  const others = faults.filter(({ path }) => !path.startsWith(pathOf(appliance)))
  const chosen = choicesFor(appliance).find((choice) => choice.key === key)
  faults.splice(0, faults.length, ...others, ...(chosen ? [chosen.fault] : []))
}
