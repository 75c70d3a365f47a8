import { pageStores } from '@/stores/registry'
import { VoicePlatformStore } from '@/stores/voicePlatform/VoicePlatformStore'

pageStores.voicePlatform = VoicePlatformStore

export default require.context('.', false, /^\.\/[A-Z]\w+\.tsx$/)
