/** The push service's client on this phone. It does nothing before `start`. */
export interface Push {
  /** Whether the user allows the push service to run. Builds without this switch ignore it. */
  setAuth(allowed: boolean): void
  start(appKey: string): void
  setBadge(counts: { badge: number; appBadge: number }): void
  /** Switches notifications to this phone on or off. The push service remembers it over restarts. */
  receive(on: boolean): void
  /** Answers to requests about tags and aliases, each with the sequence number of its request. */
  onTagAlias(listener: (result: TagAliasResult) => void): () => void
  deleteTags(sequence: number): void
  /** The id by which the service addresses this phone; '' while there is none. */
  getRegistrationID(): Promise<string>
}

export interface TagAliasResult {
  code: number
  sequence: number
  tags?: string[]
  alias?: string
}
