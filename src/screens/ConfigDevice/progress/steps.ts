import { ConfigState } from '@/services/onboarding/types'

export const StepState = { Pending: 0, Loading: 1, Done: 2 } as const
export type StepState = (typeof StepState)[keyof typeof StepState]

/** Finding the appliance, connecting it, telling the cloud. */
export function stepsOf(state: ConfigState, milestone: number): StepState[] {
  if (state === ConfigState.Success) return [StepState.Done, StepState.Done, StepState.Done]
  const reached = Math.min(milestone, 2)
  // What failed while it connected still shows where.
  const isGoingOn = state !== ConfigState.Failure || reached === 1
  const next = isGoingOn ? StepState.Loading : StepState.Pending
  return [0, 1, 2].map((step) =>
    step < reached ? StepState.Done : step === reached ? next : StepState.Pending,
  )
}
