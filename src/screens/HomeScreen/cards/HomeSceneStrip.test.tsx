/*
 * Checks with a minimal set of stores that a favourite's placeholder brings up the strip's title,
 * and that the title goes once the scenes have been answered.
 */
import { act, render, screen } from '@testing-library/react'
import { observable, runInAction } from 'mobx'
import { StoresContext } from '@/stores/context'
import { HomeSceneStrip } from './HomeSceneStrip'

test('placeholders for favourites show only until the scenes have loaded', () => {
  const scenes = observable({ manualData: [], collectionManualData: [], answeredHome: 0 })
  const stores = {
    homes: { current: 5, curHome: { id: 5 } },
    favorites: { data: [{ id: 1, sceneId: 7 }] },
    scenes,
    language: { key: 'en' },
  }
  render(
    <StoresContext.Provider value={stores as never}>
      <HomeSceneStrip />
    </StoresContext.Provider>,
  )
  expect(screen.queryByTestId('SCENE_TITLE')).not.toBeNull()
  act(() =>
    runInAction(() => {
      // Equals homes.current while manualData stays empty: the answer for a home without scenes.
      scenes.answeredHome = 5
    }),
  )
  expect(screen.queryByTestId('SCENE_TITLE')).toBeNull()
})
