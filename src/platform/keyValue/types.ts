/** The phone's plain key-value store. Calls are carried out in the order in which they were issued. */
export interface KeyValueStore {
  getItem(key: string): Promise<string | null>
  setItem(key: string, value: string): Promise<void>
  removeItem(key: string): Promise<void>
  multiGet(keys: readonly string[]): Promise<Record<string, string | null>>
  getAllKeys(): Promise<string[]>
}
