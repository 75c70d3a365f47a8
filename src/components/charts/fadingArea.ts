/** `areaStyle` of a chart's line: a fill that fades towards the axis. `colour` has the form "255, 134, 78". */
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
