/*
 * Plays a server that may refuse a request or lose its answer, and checks that repeated tries
 * leave the record there exactly once. Adding, looking and removing all draw from the same list of
 * `ways`, so a row scripts the requests in the order they arrive.
 */
import { addOnce } from './addOnce'

const ok = (data?: unknown) => ({ success: true, code: 200, data })
/**
 * Code 0 marks a lost answer, which leaves open whether the record was stored; 500 is a clear no.
 */
const lost = { success: false, code: 0, data: {} }
const refused = { success: false, code: 500, data: {} }

/** Each word is how the server takes the next question; "late" has done it, and its answer is lost. */
function server(...ways: string[]) {
  const has: string[] = []
  const answer = (deed: () => unknown): any => {
    // Once the words are used up, `shift` gives undefined and the server answers normally.
    const way = ways.shift()
    if (way === 'refuses') return refused
    if (way === 'deaf') return lost
    const data = deed()
    return way === 'late' ? lost : ok(data)
  }
  const add = addOnce({
    add: async (one: string) => answer(() => has.push(one)),
    look: async () => answer(() => [...has]),
    find: (all: string[], one) => all.find((other) => other === one),
    remove: async (found) => answer(() => has.splice(has.indexOf(found), 1)),
  })
  return { has, add }
}

// With "late", "deaf" the record is stored, but both the answer and the first look are lost: the
// first try reports false, the second true. In the row with "b", that record must be gone in the
// end.
test.each([
  ['that it has although its answer was lost', ['late'], ['a'], [true]],
  ['that it tells of only at the second try', ['late', 'deaf'], ['a', 'a'], [false, true]],
  ['that got lost on the way there', ['deaf', 'deaf'], ['a', 'a'], [false, true]],
  ['that it refused at first', ['refuses'], ['a', 'a'], [false, true]],
  ['that was changed meanwhile', ['late', 'deaf'], ['b', 'a'], [false, true]],
  ['that is asked for while nobody knows', ['late', 'deaf', 'deaf'], ['a', 'a', 'a'], [false, false, true]],
])('the server has once what it was given: one %s', async (_name, ways, tries, told) => {
  const { has, add } = server(...ways)
  const answers = []
  for (const one of tries) answers.push((await add(one)).success)
  // Comparing the whole of `has` also catches a duplicate or a leftover.
  expect([answers, has]).toEqual([told, ['a']])
})
