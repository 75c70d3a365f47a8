/*
 * Checks `readHtml` in two ways. A table of cases compares each result with short strings, one for
 * each block, which show order, indents, markers, addresses and links. Looks, tags and alignment
 * don't appear in those strings, so a separate test examines them on a single heading.
 */
import { readHtml } from './readHtml'

/** Each block as one string, such as ">1. text(link)" for an entry of a list. */
const summary = (html: string) =>
  readHtml(html).map((block) => {
    // Undefined means no marker and an empty string means a bullet, so the two have to be told
    // apart before `||` puts in the dot.
    const marker = block.marker === undefined ? '' : `${block.marker || '•'} `
    const indent = '>'.repeat(block.indent)
    if (block.kind !== 'text') return `${indent}${marker}[${block.kind} ${block.address}]`
    // Runs are joined without a separator, so the string doesn't show where one ends: `One
    // <b>two</b>` has two runs but reads "One two".
    const runs = block.runs.map(({ text, link }) => (link ? `${text}(${link})` : text))
    return indent + marker + runs.join('')
  })

// The first entry of a row becomes the test's name through `%s`; the second is the HTML and the
// third the expected strings, in the order of the blocks.
test.each([
  [
    'paragraphs, breaks and blanks',
    '<p> One\n <b>two</b> </p>  <p>a<br>b<br></p><p><br></p>',
    ['One two', 'a\nb', ''],
  ],
  [
    'ordered, flat and nested lists',
    '<ol><li>a</li><li class="ql-indent-1">b</li><li>c</li></ol><ul><li>d<ul><li>e</li></ul></li></ul>',
    ['>1. a', '>>1. b', '>2. c', '>• d', '>>• e'],
  ],
  [
    'an empty list entry, which leaves no bullet before the next paragraph',
    '<ul><li></li></ul><p>a</p>',
    ['a'],
  ],
  ['an ordered list whose entries are marked as bullets', '<ol><li data-list="bullet">a</li></ol>', ['>• a']],
  [
    'media in the middle of a line',
    'a<img src="//x.com/p.png">b<iframe class="ql-video" src="https://x.com/v.mp4"></iframe>',
    ['a', '[picture https://x.com/p.png]', 'b', '[video https://x.com/v.mp4]'],
  ],
  ['no scripts and styles', '<script>alert(1)</script><style>p{}</style><p onclick="x()">a</p>', ['a']],
  [
    'links only to web pages, phone numbers and e-mail addresses',
    ['https://x.com', 'tel:110', 'mailto:a@x.com', 'java\nscript:alert(1)', 'tavemi://pay', 'intent:#Intent']
      .map((href) => `<a href="${href}">a</a>`)
      .join(''),
    ['a(https://x.com)a(tel:110)a(mailto:a@x.com)aaa'],
  ],
  [
    'embedded pages only by https, or from this machine',
    [
      'https://x.com/a',
      'http://x.com',
      'http://127.0.0.1:80@x.com',
      'data:text/html,a',
      'http://127.0.0.1:8/a',
    ]
      .map((src) => `<iframe src="${src}"></iframe>`)
      .join(''),
    ['[page https://x.com/a]', '[page http://127.0.0.1:8/a]'],
  ],
])('%s', (_, html, blocks) => expect(summary(html)).toEqual(blocks))

test('sizes, colours and alignment come from the classes and styles of the elements', () => {
  const [block] = readHtml(
    '<h2 class="ql-align-center"><span class="ql-size-huge" style="color: rgb(1, 2, 3); width: url(x)">a</span></h2>',
  )
  expect(block).toMatchObject({ tag: 'h2', align: 'center', runs: [{ text: 'a' }] })
  // `toEqual` fails on further keys with a value, so this also shows that the `width` is ignored.
  // The span's size 28 replaces the heading's 20, while the heading's weight is inherited. The
  // check of `kind` is needed for TypeScript to allow `runs`.
  expect(block.kind === 'text' && block.runs[0].look).toEqual({
    fontSize: 28,
    lineHeight: 35,
    fontWeight: '600',
    color: 'rgb(1, 2, 3)',
  })
})
