import { isSameDevice } from '../device/identity'
import type { DeviceRecord } from '../device/types'

export interface QueueOptions {
  /** Called after an item when the queue is no longer than the number of free places. */
  consumptionFinishCallback?: () => void
  maxConsumptionCount?: number
}

type Queued = DeviceRecord & { isRequest: boolean }

const CHECK_INTERVAL = 1000

/**
 * Runs `consumption` for each queued appliance, for at most `maxConsumptionCount` at a time. An appliance that is in
 * the queue isn't added again.
 */
export class ConsumptionQueue {
  queue: Queued[] = []
  requestCount = 0
  readonly maxConsumptionCount: number
  consumptionFinishCallback: QueueOptions['consumptionFinishCallback']
  /** True after `destruction`. Work that has begun still ends by itself. */
  protected isOver = false
  private readonly timer = setInterval(() => this.pop(), CHECK_INTERVAL)

  constructor({ consumptionFinishCallback, maxConsumptionCount = 1 }: QueueOptions = {}) {
    this.consumptionFinishCallback = consumptionFinishCallback
    this.maxConsumptionCount = maxConsumptionCount
  }

  /** The work on one appliance; subclasses override it. */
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
      console.warn('An appliance of the queue could not be handled.', error)
    }
    // `destruction` has emptied the queue and reset the count meanwhile.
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
