/*
 * Builds the panel operations around pumping by forwarding them to the REST modules and adding
 * what the panel knows: the device's `sno` and `productKey`, and the current home's id. These are
 * read from `service._device` and `stores` when an operation runs, not when the object is built,
 * so a replaced `_device` takes effect at the next call. Results go back to the caller as the REST
 * functions return them, failures included.
 */
import * as feedInfo from '@/services/rest/feedInfo'
import * as pumping from '@/services/rest/pumping'
import * as modes from '@/services/rest/pumpModes'
import type { Panel } from '.'
import { aggregateData } from './aggregateData'

type Id = string | number
type Values = Record<string, any>

/** Pumping records, weekly reports, pump modes, and the user's feeding habits. */
export const pumpRecords = ({ service, stores }: Panel) => {
  const sno = () => service._device.sno ?? ''
  const ids = () => ({ productKey: service._device.productKey, sno: sno() })
  return {
    addSuckRecord: (record: Values) => pumping.addSuckRecord(record),
    // The query is spread last, so its own `sno` wins: `{ sno: 'X' }` asks for the records of X
    // instead of those of the panel's device.
    querySuckRecord: (query: Values) => pumping.querySuckRecord({ sno: sno(), ...query }),
    editSuckRecord: (id: Id, record: Values) => pumping.editSuckRecord(id, record),
    deleteSuckRecord: (id: Id) => pumping.deleteSuckRecord(id, sno()),
    // The parameter hides the outer `ids()`: here it stands for the records to delete, not for the
    // device's keys.
    batchDeleteSuckRecord: (ids: unknown) => pumping.batchDeleteSuckRecord(ids),

    suckWeeklyReportTotalAnalysis: (query: any) => pumping.suckWeeklyReport('totalAnalysis', query),
    suckWeeklyReportTimeAnalysis: (query: any) => pumping.suckWeeklyReport('timeAnalysis', query),
    suckWeeklyReportLeftRightAnalysis: (query: any) => pumping.suckWeeklyReport('leftRightAnalysis', query),
    suckWeeklyReportPpAnalysis: (query: any) => pumping.suckWeeklyReport('ppAnalysis', query),
    suckWeeklyReportPpCurve: (query: any) => pumping.suckWeeklyReportPpCurve(query),

    fetchRepeatList: () => modes.fetchRepeatList(service._device.productKey),
    // The device's `productKey` comes last and replaces one in `mode`, so a mode copied from
    // another product is stored under this one.
    addRepeat: (mode: Values) => modes.addRepeat({ ...mode, productKey: service._device.productKey }),
    deleteRepeat: (id: Id) => modes.deleteRepeat(id),
    updateRepeat: (mode: Values) => modes.updateRepeat(mode),
    putRepeatSort: (order: unknown) => modes.putRepeatSort(order),

    getCustomMode: () => modes.getCustomMode(ids()),
    getCustomModeWithScene: () => modes.getCustomModeWithScene({ ...ids(), homeId: stores.homes.current }),
    postCustomMode: (modeContent: unknown) => modes.postCustomMode({ ...ids(), modeContent }),
    // Picks out two fields, so anything else in the caller's object is dropped.
    putCustomMode: ({ id, modeContent }: { id: Id; modeContent: unknown }) =>
      modes.putCustomMode({ id, productKey: service._device.productKey, modeContent }),
    deleteCustomMode: (ids: Id[]) => modes.deleteCustomMode(ids),

    getFeedInfo: () => feedInfo.getFeedInfo(),
    postFeedInfo: (info: Values) => feedInfo.postFeedInfo(info),
    putFeedInfo: (info: Values) => feedInfo.putFeedInfo(info),
    putFeedInfo1: (info: Values) => feedInfo.putFeedInfo(info),

    aggregateData: (query: any) => aggregateData(service._device, query),
  }
}
