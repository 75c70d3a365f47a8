/*
 * Hands three tasks to the queue at once, with waiting times that shrink, so the expected order
 * can't come about by chance.
 */
import { taskQueue } from './taskQueue'

test('tasks run one after another in their order, also after a failed one', async () => {
  const next = taskQueue()
  const done: string[] = []
  const task = (name: string, time: number) => () =>
    new Promise<string>((resolve, reject) =>
      setTimeout(() => {
        done.push(name)
        if (name === 'failing') reject(new Error(name))
        else resolve(name)
      }, time),
    )
  // Without the queue these would end after 20, 5 and 0 ms, so in the opposite order.
  const answers = [next(task('slow write', 20)), next(task('failing', 5)), next(task('quick read', 0))]
  expect((await Promise.allSettled(answers)).map(({ status }) => status)).toEqual([
    'fulfilled',
    'rejected',
    'fulfilled',
  ])
  expect(done).toEqual(['slow write', 'failing', 'quick read'])
})
