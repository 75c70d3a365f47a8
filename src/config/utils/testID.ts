/** Marks a control for automated tests. People who can't see it hear its text, or its `accessibilityLabel`. */
export const testID = (label: string) => ({ testID: label, nativeID: label })
