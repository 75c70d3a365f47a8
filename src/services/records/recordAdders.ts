/*
 * Builds the savers for pumpings and feedings entered by hand. Each gives `addOnce` the calls to
 * write, list and delete a record, and a test that recognises it among the parsed records of its
 * second.
 */
import dayjs from 'dayjs'
import { addOnce } from '../request/addOnce'
import * as feeding from '../rest/feeding'
import * as pumping from '../rest/pumping'
import { parseFeedRecordItem, parseSuckRecordItem } from './records'

/** What is written down within the second that a form has named. */
const within = (logDate: string) => {
  // 08:30:15 gives 08:30:15.000 to 08:30:15.999, and the empty `snoList` names no appliance.
  const startTime = dayjs(logDate).valueOf()
  return { snoList: [], startTime, endTime: startTime + 999 }
}

/** Writes down a pumping. */
export const pumpingAdder = () =>
  addOnce({
    add: pumping.addManualSuckRecord,
    look: ({ logDate }) => pumping.querySuckRecordDetailV2({ ...within(logDate), size: 100 }),
    find: ({ records = [] }, { leftMilkAmount, rightMilkAmount, duration }) =>
      records
        .map(parseSuckRecordItem)
        .find(
          (one) =>
            !one.sno &&
            one.leftMilkAmount === leftMilkAmount &&
            one.rightMilkAmount === rightMilkAmount &&
            one.duration === duration,
        ),
    remove: ({ id }) => pumping.batchDeleteSuckRecord([id]),
  })

/** Writes down what a baby drank. */
export const feedingAdder = () =>
  addOnce({
    add: feeding.addManualFeedRecord,
    look: ({ logDate, babyId, type }) =>
      feeding.queryBabyFeedList({ ...within(logDate), babyId, feedType: type, pageSize: 100 }),
    // Feedings reported by an appliance are passed over; one without a source still counts as
    // entered by hand.
    find: ({ records = [] }, { waterOutput }) =>
      records.map(parseFeedRecordItem).find((one) => one.source !== 2 && one.waterOutput === waterOutput),
    // The server's own `reportTime` goes along, since `id` alone doesn't identify a feeding.
    remove: ({ id, reportTime }, { babyId }) => feeding.deleteBabyFeedRecord({ id, reportTime, babyId }),
  })
