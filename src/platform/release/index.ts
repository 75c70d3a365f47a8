/** Phones have all files of their version installed. */
export const isReplaced = async () => false
