/*
 * Checks which address becomes the video and which the picture, including upper-case extensions
 * and queries; toEqual lets a missing source count as undefined.
 */
import { mediaSources } from './mediaSources'

test.each([
  [{}, {}],
  [{ previewUrl: '', downloadUrl: 'a.PNG' }, { image: 'a.PNG' }],
  [
    { previewUrl: 'a.png', resourceUrl: 'a.mp4' },
    { video: 'a.mp4', image: 'a.png' },
  ],
  [{ previewUrl: 'small.MP4?x=1' }, { video: 'small.MP4?x=1' }],
  [
    { previewUrl: 'p.mov', resourceUrl: 'r.jpg', downloadUrl: 'd.m3u8' },
    { video: 'd.m3u8', image: 'r.jpg' },
  ],
])('%j', (resource, sources) => {
  expect(mediaSources(resource)).toEqual(sources)
})
