import { ConfigState } from '@/services/onboarding/types'

export const StepState = { Pending: 0, Loading: 1, Done: 2 } as const
export type StepState = (typeof StepState)[keyof typeof StepState]

/** States of the three steps: finding the appliance, connecting it and linking it to the cloud. */
export function stepsOf(state: ConfigState, milestone: number): StepState[] {
  if (state === ConfigState.Success) return [StepState.Done, StepState.Done, StepState.Done]
  const reached = Math.min(milestone, 2)
  // A failure while connecting leaves that step marked, which shows where it happened.
  const isGoingOn = state !== ConfigState.Failure || reached === 1
  const next = isGoingOn ? StepState.Loading : StepState.Pending
  return [0, 1, 2].map((step) =>
    step < reached ? StepState.Done : step === reached ? next : StepState.Pending,
  )
}
