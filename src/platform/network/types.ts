export interface NetworkState {
  connected: boolean
  type: 'wifi' | 'cellular' | 'other' | 'none' | 'unknown'
}

export interface Network {
  fetch(): Promise<NetworkState>
  /** The listener also gets the current state, once it is known. */
  onChange(listener: (state: NetworkState) => void): () => void
  /** Name of the current Wi-Fi, or a word such as "WLAN" if the phone hides it. Needs access to the location. */
  wifiName(): Promise<string | undefined>
  /** Also reports a change from one Wi-Fi directly to another. Stop it as soon as possible: it uses the location. */
  onWifi(listener: () => void): () => void
}
