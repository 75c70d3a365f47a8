/*
 * Builds the adders for babies, growth records and formula stages. Each hands `addOnce` one
 * request that adds, one that lists, and a `find` that recognizes the wanted record among those
 * listed. Dates are compared by day, the other fields strictly. The growth and formula adders also
 * pass a `remove`; the one for babies doesn't.
 */
import { addOnce } from '../request/addOnce'
import * as api from '../rest/babies'
import { fetchBabyList } from '../rest/feeding'
import * as formulas from '../rest/formula'

/**
 * Only the first ten characters count, so "2024-05-01 08:00:00" and "2024-05-01" are the same day.
 * Two missing dates are equal too.
 */
const isSameDay = (one = '', other = '') => one.slice(0, 10) === other.slice(0, 10)

export const babyAdder = () =>
  addOnce({
    add: api.addBaby,
    look: fetchBabyList,
    find: (babies, { name, birthday }) =>
      babies.find((baby) => baby.name === name && isSameDay(baby.birthday, birthday)),
  })

/** Writes down how a baby measures. */
export const growthAdder = () =>
  addOnce({
    add: api.addGrowthRecord,
    look: ({ babyId }) => api.fetchGrowthRecordList({ babyId, pageSize: 200 }),
    // A measure left out on both sides matches, but the number 3.5 doesn't match the text "3.5".
    find: ({ records = [] }, { measureDate, weight, height, headCircumference }) =>
      records.find(
        (one) =>
          isSameDay(one.measureDate, measureDate) &&
          one.weight === weight &&
          one.height === height &&
          one.headCircumference === headCircumference,
      ),
    remove: ({ id }) => api.deleteGrowthRecord(id),
  })

/** Writes down which formula a baby gets. */
export const formulaAdder = () =>
  addOnce({
    add: formulas.createFormulaArchive,
    look: ({ babyId }) => formulas.fetchFormulaArchiveList(babyId),
    find: (stages, { formulaType, formulaStage, stageStartTime }) =>
      stages.find(
        (one) =>
          one.formulaType === formulaType &&
          one.formulaStage === formulaStage &&
          isSameDay(one.stageStartTime, stageStartTime),
      ),
    remove: ({ id }) => formulas.deleteFormulaArchiveStage(id),
  })
