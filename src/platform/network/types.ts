export interface NetworkState {
  connected: boolean
  type: 'wifi' | 'cellular' | 'other' | 'none' | 'unknown'
}

export interface Network {
  fetch(): Promise<NetworkState>
  /** The listener also gets the present state, once it is known. */
  onChange(listener: (state: NetworkState) => void): () => void
  /** The phone's present Wi-Fi as the system says it, which may be a word such as "WLAN"; it needs the location for that. */
  wifiName(): Promise<string | undefined>
  /** Told of a change from one Wi-Fi straight to another, too. Only for as long as a page needs it: it reads the location. */
  onWifi(listener: () => void): () => void
}
