/*
 * Falls back to the default area name for nameless rooms.
 */
import { getSecondAreaDefaultName } from '@/config/templateAccess'
import type { RoomRecord } from '@/services/rest/homes'

export const roomName = ({ name }: RoomRecord) => name || getSecondAreaDefaultName()
