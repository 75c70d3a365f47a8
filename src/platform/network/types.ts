export interface NetworkState {
  connected: boolean
  type: 'wifi' | 'cellular' | 'other' | 'none' | 'unknown'
}

export interface Network {
  fetch(): Promise<NetworkState>
  /** The listener also gets the present state, once it is known. */
  onChange(listener: (state: NetworkState) => void): () => void
}
