// How smoothly a long list of posts with pictures scrolls.
import { setTimeout as wait } from 'node:timers/promises'
import { communityOf } from '../../../sandbox/resources/community.ts'
import { atHome, withApp } from '../app.mjs'
import { scrollFrames, show } from '../measure.mjs'

const POSTS = 200

/** Replaces all posts by so many guides, with the pictures that there are. */
function replacePosts({ posts }) {
  const guides = Object.values(posts).filter(({ kind }) => kind === 'guide')
  for (const id of Object.keys(posts)) delete posts[id]
  for (let i = 0; i < POSTS; i++) posts[i + 1] = guides[i % guides.length]
}

/** Scrolls to the end until all posts are loaded, then back to the middle. */
async function readAll(page) {
  await page.getByTestId(`POST_${POSTS}`).waitFor()
  await page.evaluate(async () => {
    let list = document.querySelector('[data-testid^=POST_]')
    while (!/auto|scroll/.test(getComputedStyle(list).overflowY)) list = list.parentElement
    while (!document.querySelector('[data-testid=POST_1]')) {
      list.scrollTop = list.scrollHeight
      await new Promise((resolve) => setTimeout(resolve, 100))
    }
    list.scrollTop = list.scrollHeight / 2
  })
  await wait(2000)
}

await withApp(async (app) => {
  replacePosts(communityOf(app.sandbox.world))
  const page = await atHome(app)
  await page.getByTestId('COMMUNITY_TAB_BUTTON').tap()
  await readAll(page)
  show(`frames in time, scrolling ${POSTS} posts (least 95)`, await scrollFrames(page, app), '%')
})
