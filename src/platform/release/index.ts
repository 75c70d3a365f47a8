/** Phones have the whole app installed: its files aren't replaced while it runs. */
export const isReplaced = async () => false
