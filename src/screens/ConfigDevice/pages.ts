import '@/stores/adding'

export default require.context('.', true, /^\.\/\w+\/[A-Z]\w+\.tsx$/)
