/*
 * Turns the browser's callbacks into a promise.
 */
import type { Position } from './types'

export const position: Position = {
  read: () =>
    new Promise((resolve, reject) => {
      navigator.geolocation.getCurrentPosition(({ coords }) => {
        // Named one by one, because a spread would miss these inherited getters.
        const { latitude, longitude, altitude, accuracy, altitudeAccuracy, heading, speed } = coords
        resolve({ latitude, longitude, altitude, accuracy, altitudeAccuracy, heading, speed })
      }, reject)
    }),
}
