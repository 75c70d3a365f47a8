/*
 * Registers the pages' store and exports a context of the capitalised `.tsx` files here.
 */
import { pageStores } from '@/stores/registry'
import { VoicePlatformStore } from '@/stores/VoicePlatformStore'

pageStores.voicePlatform = VoicePlatformStore

export default require.context('.', false, /^\.\/[A-Z]\w+\.tsx$/)
