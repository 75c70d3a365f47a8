/*
 * Creates and changes groups in two places: members behind a gateway are programmed there with
 * `addMeshGroup` first, and the server is told only if that succeeded. A new group runs through
 * `addGroup`, `make` and `prepareMeshGroup`, which takes the first gateway from
 * `groupMeshDevicesByGateway` and a free id from `getMeshGroupID`. Refusals come back as answers
 * with `success: false`; creating and renaming also show a message, editing doesn't.
 */
import { makeAutoObservable } from 'mobx'
import { translate } from '@/config/i18n/translate'
import type { DeviceRecord } from '@/services/device/types'
import { inTurn } from '@/services/request/inSession'
import type { RequestResult } from '@/services/request/types'
import type { DeviceGroupRecord } from '@/services/rest/homes'
import * as api from '@/services/rest/homes'
import { addMeshGroup } from '@/services/sdk/deviceManager'
import { showRefusal, Toast } from '@/services/toast'
import type { HomeGroup } from '../homes/HomesStore'
import type { RootStores } from '../registry'
import { getMeshGroupID } from './meshGroupId'

const NAME_TAKEN = 1300012

interface NewGroup {
  roomId: number
  snos: string[]
  name: string
}

/** Groups of devices that are switched as one. Members behind a mesh gateway also form a group there. */
export class DeviceGroupStore {
  /** Choices for the group that is being created. */
  ready: { snos?: string[] } = {}

  readonly #stores: RootStores

  constructor(stores: RootStores) {
    this.#stores = stores
    makeAutoObservable(this, {}, { autoBind: true })
  }

  resetAccount() {
    this.ready = {}
  }

  readyAddGroup(snos: string[]) {
    this.ready = { ...this.ready, snos }
  }

  /**
   * The turn lasts until the server has answered, because `getMeshGroupID` finds the taken ids in
   * the server's list of groups.
   */
  async addGroup(group: NewGroup): Promise<RequestResult> {
    // One after the other, so that no two are given the same id on a gateway.
    const answer = await inTurn('new groups', () => this.make(group))
    if (!answer.success) {
      showRefusal(answer, 'CREATE_FAILED', { [NAME_TAKEN]: 'GROUP_NAMES_ALREADY_EXIST' })
    }
    return answer
  }

  deleteGroup = api.deleteGroupById
  editGroupRoom = api.editGroupRoom

  /** `was` has the members from when the page was opened. */
  async editGroup(
    { id, roomId, name, snos, multicastId, gwDid }: DeviceGroupRecord & { roomId: number },
    was: Partial<DeviceGroupRecord>,
  ): Promise<RequestResult> {
    if (multicastId && gwDid) {
      // Members under other gateways are left out. If none is left under this one, the gateway
      // gets an empty list.
      const meshDevices = this.groupMeshDevicesByGateway(snos).get(gwDid) ?? []
      const programmed = await addMeshGroup({ groupID: multicastId, meshDevices })
      if (!programmed.success) return { ...programmed, success: false }
    }
    // `was` may be partial: its values win, and a missing name, mesh id or gateway is filled in
    // with the new one, so that both arguments agree there.
    return api.editGroup({ id, roomId, name, snos, multicastId, gwDid }, { name, multicastId, gwDid, ...was })
  }

  async renameGroup({ group, name }: { group: HomeGroup; name: string }) {
    const { roomId, id, snos } = group
    const answer = await api.editGroup(
      { roomId, id, name, snos: [...snos] },
      { name: group.name, snos: [...snos] },
    )
    if (!answer.success && !answer.isStale) {
      // `Number` also matches a code that comes as text.
      const taken = Number(answer.code) === NAME_TAKEN
      Toast.info(translate(taken ? 'GROUP_NAMES_ALREADY_EXIST' : 'RENAME_FAILURE'))
    }
    return answer
  }

  private async make({ roomId, snos, name }: NewGroup): Promise<RequestResult> {
    const { gwDid, multicastId, ...mesh } = await this.prepareMeshGroup(snos)
    if (!mesh.success) return mesh
    return api.addGroup({ roomId, snos, name, gwDid, multicastId })
  }

  /** Members under a second gateway stay without a mesh group. */
  private async prepareMeshGroup(
    snos: string[],
  ): Promise<RequestResult & { gwDid?: string; multicastId?: string }> {
    // A `Map` keeps the order of insertion, so this is the gateway of the first chosen device that
    // has one: for A (gw), B (gw2) and C (gw) it is `gw` with A and C.
    const [first] = this.groupMeshDevicesByGateway(snos)
    if (!first) return { success: true, gwDid: '', multicastId: '' }
    const [gwDid, meshDevices] = first
    const free = await getMeshGroupID(gwDid)
    if (!free) return { success: false }
    // The gateway gets the id as a number here, such as 0x8002, while the server later gets the
    // string '8002'.
    const programmed = await addMeshGroup({ groupID: free.meshID, meshDevices })
    // `success` comes after the spread, so it is a boolean whatever the gateway call gave, while
    // an `error` stays for the caller.
    return { ...programmed, success: Boolean(programmed.success), gwDid, multicastId: free.meshIDString }
  }

  private groupMeshDevicesByGateway(snos: string[]) {
    const { deviceList } = this.#stores
    const gateways = new Map<string, DeviceRecord[]>()
    // Going through `snos` first keeps the order of the choice, which decides the first gateway.
    // Numbers without a matching device add nothing.
    for (const sno of snos) {
      for (const device of deviceList.data as DeviceRecord[]) {
        if (device.sno !== sno || !device.rootDeviceId || !device.meshID) continue
        const members = gateways.get(device.rootDeviceId) ?? []
        gateways.set(device.rootDeviceId, [...members, { ...device, id: deviceList.getSdkId(device) }])
      }
    }
    return gateways
  }
}
