/** On which side of a number a report has to be. The labels are keys of texts. */
export const comparisons = [
  { label: 'BELOW', opt: '<=' },
  { label: 'EQUAL', opt: '==' },
  { label: 'ABOVE', opt: '>=' },
] as const

export const labelOf = (opt: string) => comparisons.find((one) => one.opt === opt)?.label ?? 'EQUAL'
