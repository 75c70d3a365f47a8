/** The ground below a chart's line, paler towards the axis. `colour` is red, green and blue. */
export const fadingArea = (colour: string, opacity: number) => ({
  color: {
    type: 'linear',
    x: 0,
    y: 0,
    x2: 0,
    y2: 1,
    colorStops: [
      { offset: 0, color: `rgba(${colour}, ${opacity})` },
      { offset: 1, color: `rgba(${colour}, 0)` },
    ],
  },
})
