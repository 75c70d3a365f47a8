/** How a condition compares a reported number. The labels are text keys. */
export const comparisons = [
  { label: 'BELOW', opt: '<=' },
  { label: 'EQUAL', opt: '==' },
  { label: 'ABOVE', opt: '>=' },
] as const

export const labelOf = (opt: string) => comparisons.find((one) => one.opt === opt)?.label ?? 'EQUAL'
