/**
 * Collects the `.tsx` modules below this folder whose names start with a capital letter.
 */
export default require.context('.', true, /\/[A-Z]\w+\.tsx$/)
