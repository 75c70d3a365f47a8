import { wait } from '@/config/utils/wait'
import { ports } from '../ports'
import { fieldsIn } from '../request/readers'
import { queryManualDetail, type SceneAction } from '../rest/scenes'

/** Undefined when they can't be compared: some values, such as a programme, are reported by name but set by number. */
const isSame = (reported: unknown, wanted: unknown) =>
  typeof reported === 'string' && typeof wanted !== 'string' ? undefined : Number(reported) === Number(wanted)

function isFulfilled({ controlDevice }: SceneAction) {
  const reported = controlDevice && ports.reportedValues(controlDevice.groupOrSno)
  const wanted = Object.entries(fieldsIn(controlDevice?.cmds[0]?.attrs))
  const answers = wanted.map(([name, value]) => isSame(reported?.[name], value))
  return answers.includes(true) && !answers.includes(false)
}

/**
 * Whether a scene has run although the server's answer got lost: its appliances have to report the values that it sets
 * before its first pause.
 */
export async function hasRun(homeId: number, sceneId: number) {
  const { data } = await queryManualDetail(homeId, sceneId)
  const steps = [...(data?.actions ?? [])].sort((one, other) => one.sort - other.sort)
  const pause = steps.findIndex(({ delay }) => delay > 0)
  const first = steps.slice(0, pause < 0 ? undefined : pause).filter(({ controlDevice }) => controlDevice)
  // Appliances need a moment to report.
  for (let look = 0; first.length && look < 4; look++) {
    if (first.every(isFulfilled)) return true
    await wait(1000)
  }
  return false
}
