const NAME = 'app'
const STORES = ['files', 'secrets', 'keys'] as const

let connection: Promise<IDBDatabase> | undefined

const answerOf = <T>(request: IDBRequest<T>) =>
  new Promise<T>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
  })

function open(): Promise<IDBDatabase> {
  const request = indexedDB.open(NAME, 1)
  request.onupgradeneeded = () => {
    for (const store of STORES) request.result.createObjectStore(store)
  }
  return answerOf(request).then((database) => {
    // Lets the next call open the database again, after the browser has closed it or another tab wants to upgrade it.
    const dropConnection = () => {
      connection = undefined
    }
    database.onclose = dropConnection
    database.onversionchange = () => {
      database.close()
      dropConnection()
    }
    return database
  })
}

function database() {
  connection ??= open().catch((error) => {
    connection = undefined
    throw error
  })
  return connection
}

/**
 * Runs `work` in one transaction of IndexedDB, completely or not at all. It may only await its own requests, by `ask`:
 * anything else would end the transaction too early.
 */
export async function inStore<T>(
  name: (typeof STORES)[number],
  mode: IDBTransactionMode,
  work: (store: IDBObjectStore, ask: typeof answerOf) => Promise<T>,
): Promise<T> {
  const transaction = (await database()).transaction(name, mode)
  const done = new Promise<void>((resolve, reject) => {
    transaction.oncomplete = () => resolve()
    transaction.onabort = () => reject(transaction.error ?? new Error('The transaction was aborted'))
  })
  done.catch(() => {})
  try {
    const result = await work(transaction.objectStore(name), answerOf)
    // Changes are only saved when the transaction is complete.
    if (mode !== 'readonly') await done
    return result
  } catch (error) {
    try {
      transaction.abort()
    } catch {
      // The transaction had already ended.
    }
    throw error
  }
}
