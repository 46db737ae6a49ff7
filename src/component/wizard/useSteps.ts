import { reactive } from 'vue'

/** Where a wizard stands. `isComplete` tells whether a step that is left for another one can be returned to. */
export function useSteps(isComplete: (step: number) => boolean) {
  const steps = reactive({
    curIndex: 0,
    completeStep: [] as boolean[],
    /** Finishes a step; those after it are to be done anew. */
    next(step: number) {
      steps.completeStep = Array(step + 1).fill(true)
      steps.curIndex = step + 1
    },
    /** Shows a step as it was left. */
    jumpStep(step: number) {
      steps.completeStep[steps.curIndex] ||= isComplete(steps.curIndex)
      steps.curIndex = step
    },
  })
  return steps
}

export type Steps = ReturnType<typeof useSteps>
