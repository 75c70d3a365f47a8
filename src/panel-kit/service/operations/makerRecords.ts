/*
 * Passes a panel's calls about babies, bottles and brewings on to the requests for these records.
 * Requests that concern the device take it from `service._device` at the time of the call, while
 * others need only an id or the panel's own query. The shared functions at the top serve several
 * names each, so a change to one changes all names that use it.
 */
import * as api from '@/services/rest/makerRecords'
import type { Panel } from '.'

type Id = string | number
type Values = Record<string, any>

/** Records of formula makers: babies, bottles and brewings. Many have two names, some with different arguments. */
export const makerRecords = ({ service }: Panel) => {
  const babies = () => api.queryBabyList(service._device)
  // Also serves `queryBottleByFamilyAPI`, which therefore asks by the panel's device like the
  // other two names.
  const bottles = () => api.queryBottle(service._device)
  const newBaby = (baby: Values) => api.createBaby(service._device, baby)
  const newBottle = (bottle: api.BottleFields) => api.createBottle(service._device, bottle)
  // Needs only the record's id; the panel's device plays no part.
  const deleteBaby = (id: Id) => api.deleteBaby(id)
  const deleteBottle = (id: Id) => api.deleteBottle(id)
  // Adds what identifies the device to a brewing record. The record's own fields come last and
  // win: a record with its own `sno` keeps it, and gets just `productKey` and `mac` from the
  // device.
  const ofDevice = (fields: Values) => {
    const { productKey, mac, sno } = service._device
    return { productKey, mac, sno, ...fields }
  }
  return {
    queryBabyList: babies,
    queryBabyListAPI: babies,
    // Takes a bare name, unlike its two siblings, which take an object with all fields: 'A' is
    // sent as { name: 'A' }.
    createBaby: (name: string) => newBaby({ name }),
    createBabyWithData: newBaby,
    createBabyAPI: newBaby,
    editBaby: (id: Id, name: string) => api.editBaby(id, { name }),
    // Takes `id` out of the fields, since it is passed separately: (5, { id: 5, name: 'A' }) hands
    // on 5 and { name: 'A' }. `editBabyAPI` passes the fields as they are.
    editBabyWithData: (id: Id, { id: _id, ...baby }: Values) => api.editBaby(id, baby),
    editBabyAPI: (id: Id, baby: Values) => api.editBaby(id, baby),
    deleteBaby,
    deleteBabyAPI: deleteBaby,
    selectBabyAPI: (id: Id) => api.selectBaby(id),

    queryBottle: bottles,
    queryBottleAPI: bottles,
    queryBottleByFamilyAPI: bottles,
    createBottle: newBottle,
    createBottleAPI: newBottle,
    editBottle: (bottle: api.BottleFields & { id: Id }) => api.editBottle(bottle),
    editBottleAPI: (bottle: api.BottleFields & { id: Id }) => api.editBottle(bottle),
    deleteBottle,
    deleteBottleAPI: deleteBottle,

    addDataSataFoam: (record: Values) => api.addBrewing(ofDevice(record)),
    updateDataSataFoam: (record: Values) => api.updateBrewing(ofDevice(record)),
    // Here the panel names the `sno` itself, so details can be asked for a device other than its
    // own.
    getFoamDetailAPI: (sno: string, type: Id, current: number, size: number, query: unknown) =>
      api.getFoamDetail({ sno, type, current, size, query }),
    // `device` follows the spread, so the query can't choose another device.
    queryMilkBrewingMachineDetail: (query: any) =>
      api.queryMilkBrewingMachineDetail({ ...query, device: service._device }),
    // Unlike the two requests around it, this one sends the query unchanged, without adding the
    // device.
    removeMilkBrewingMachineRecords: (query: any) => api.removeMilkBrewingMachineRecords(query),
    removeMilkBrewingMachineDetail: (query: any) =>
      api.removeMilkBrewingMachineDetail({ ...query, device: service._device }),

    // The three reports share one request and differ in the kind named first; the query goes
    // through unchanged.
    getWeeklyReportTrendChangesAPI: (query: any) => api.weeklyReport('trendChanges', query),
    getWeeklyGularityAnalysis: (query: any) => api.weeklyReport('regularityAnalysis', query),
    getWeeklyDayNightDistribution: (query: any) => api.weeklyReport('dayNightDistribution', query),
  }
}
