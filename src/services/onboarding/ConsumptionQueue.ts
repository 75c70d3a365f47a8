import { isSameDevice } from '../device/identity'
import type { DeviceRecord } from '../device/types'

export interface QueueOptions {
  /** Called when what is left fits into the free places. */
  consumptionFinishCallback?: () => void
  maxConsumptionCount?: number
}

type Queued = DeviceRecord & { isRequest: boolean }

const LOOK_AGAIN = 1000

/** Work on appliances, on so many of them at once, and never twice on one. */
export class ConsumptionQueue {
  queue: Queued[] = []
  requestCount = 0
  readonly maxConsumptionCount: number
  consumptionFinishCallback: QueueOptions['consumptionFinishCallback']
  /** Nobody looks after the work any more; what has begun goes on. */
  protected isOver = false
  private readonly timer = setInterval(() => this.pop(), LOOK_AGAIN)

  constructor({ consumptionFinishCallback, maxConsumptionCount = 1 }: QueueOptions = {}) {
    this.consumptionFinishCallback = consumptionFinishCallback
    this.maxConsumptionCount = maxConsumptionCount
  }

  /** The work on one; what stands here does nothing. */
  async consumption(_item: DeviceRecord): Promise<void> {}

  push(item: DeviceRecord) {
    if (!this.queue.some((queued) => isSameDevice(queued, item))) {
      this.queue.push({ ...item, isRequest: false })
    }
    void this.pop()
  }

  async pop() {
    if (this.requestCount >= this.maxConsumptionCount) return
    const item = this.queue.find(({ isRequest }) => !isRequest)
    if (!item) return
    item.isRequest = true
    this.requestCount += 1
    try {
      await this.consumption(item)
    } catch (error) {
      console.warn('The work on an appliance has failed.', error)
    }
    // Emptied meanwhile: what runs now began later.
    if (!this.queue.includes(item)) return
    this.queue = this.queue.filter((queued) => queued !== item)
    this.requestCount -= 1
    if (this.queue.length > this.maxConsumptionCount - this.requestCount) void this.pop()
    else this.consumptionFinishCallback?.()
  }

  destruction() {
    this.isOver = true
    clearInterval(this.timer)
    this.queue = []
    this.requestCount = 0
    this.consumptionFinishCallback = undefined
  }
}
