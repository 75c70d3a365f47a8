/*
 * Renders the scene icons and compares their markup, to show that no two share a drawing.
 */
import { render } from '@testing-library/react'
import { SceneIcon, sceneIcons } from './SceneIcon'

test('every scene icon has a picture of its own, an unknown one an empty place', () => {
  const pictures = sceneIcons.map(({ name }) => {
    const { container } = render(<SceneIcon name={name} />)
    return container.querySelector('svg')?.innerHTML
  })
  expect(new Set(pictures).size).toBe(32)
  const { container } = render(<SceneIcon name="unknown" style={{ width: 20 }} />)
  expect(container.querySelector('svg')).toBeNull()
  // The style sets just the width, so the height keeps its default of 35.
  expect(container.firstElementChild).toHaveProperty('style.height', '35px')
})
