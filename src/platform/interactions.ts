type Task = (() => unknown) | { run?(): unknown; gen?(): unknown }

/**
 * Nothing waits for movements any more on phones. In browsers this stands in for the screen kit's own file: its long lists
 * would wait for them, and for a moment in which a busy page has nothing to draw.
 */
const InteractionManager = {
  runAfterInteractions(task?: Task) {
    let timer: ReturnType<typeof setTimeout> | undefined
    const done = new Promise((resolve) => {
      timer = setTimeout(() => resolve(typeof task === 'function' ? task() : (task?.run ?? task?.gen)?.()))
    })
    const then = done.then.bind(done)
    return { then, done: then, cancel: () => clearTimeout(timer) }
  },
  createInteractionHandle: () => 1,
  clearInteractionHandle: () => {},
  setDeadline: () => {},
}

export default InteractionManager
