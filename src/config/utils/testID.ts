/** Marks a control for automated tests. Screen readers read its text or `accessibilityLabel` instead. */
export const testID = (label: string) => ({ testID: label, nativeID: label })
