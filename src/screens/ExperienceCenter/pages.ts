/**
 * Collects the capitalised .tsx modules directly in this folder, not in subfolders.
 */
export default require.context('.', false, /^\.\/[A-Z]\w+\.tsx$/)
