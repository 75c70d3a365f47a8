/** Degrees (WGS 84), metres and metres a second; null where the phone doesn't know. */
export interface Coordinates {
  latitude: number
  longitude: number
  altitude: number | null
  accuracy: number | null
  altitudeAccuracy: number | null
  heading: number | null
  speed: number | null
}

export interface Position {
  /** Reads the phone's position once. Rejects without permission or without a position. */
  read(): Promise<Coordinates>
}
