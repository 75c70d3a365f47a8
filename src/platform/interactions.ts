type Task = (() => unknown) | { run?(): unknown; gen?(): unknown }

/**
 * Replaces react-native-web's InteractionManager (metro.config.js). With the original, a FlatList renders further rows
 * only when no animation runs and the browser is idle: beside an endless animation it stays at its first ten. React
 * Native no longer has an InteractionManager; panels that call it get this one on phones, too.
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
