export interface Swatch {
  /** The average colour of its pixels, 0 to 255 each. */
  rgb: [red: number, green: number, blue: number]
  /** Number of pixels with about this colour, in the scaled picture. */
  population: number
}

export interface ImagePalette {
  /** The colours of a picture, in no order. Throws when it can't be read. */
  read(source: { uri: string }): Promise<Swatch[]>
}
