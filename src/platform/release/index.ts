/** A phone has its whole program with it. */
export const isReplaced = async () => false
