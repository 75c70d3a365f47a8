/*
 * Supplies `addOnce` with the call that adds paid vaccines and with a lookup that recognizes them
 * in the baby's list.
 */
import { addOnce } from '../request/addOnce'
import { addPaidVaccines, fetchPaidVaccines } from '../rest/vaccines'

/** Takes paid vaccines into a baby's plan. */
export const paidVaccineAdder = () =>
  addOnce({
    add: addPaidVaccines,
    look: ({ babyId }) => fetchPaidVaccines(babyId),
    find: (stages, { vaccineInfoIds }) => {
      const added = stages.flatMap(({ vaccines }) => vaccines.filter((vaccine) => vaccine.added))
      // All requested ids must be there, in whatever stages; one of two isn't enough.
      return vaccineInfoIds.every((id) => added.some(({ vaccineInfoId }) => vaccineInfoId === id))
    },
  })
