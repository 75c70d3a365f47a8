/*
 * Collects the .tsx modules one folder down whose names start with a capital.
 */
import '@/stores/connectState/register'

export default require.context('.', true, /^\.\/\w+\/[A-Z]\w+\.tsx$/)
