import { readHtml } from './readHtml'

/** In short: what stands one below the other, with links and bullets. */
const told = (html: string) =>
  readHtml(html).map((block) => {
    const marker = block.marker === undefined ? '' : `${block.marker || '•'} `
    const indent = '>'.repeat(block.indent)
    if (block.kind !== 'text') return `${indent}${marker}[${block.kind} ${block.address}]`
    const runs = block.runs.map(({ text, link }) => (link ? `${text}(${link})` : text))
    return indent + marker + runs.join('')
  })

test.each([
  [
    'paragraphs, breaks and blanks',
    '<p> One\n <b>two</b> </p>  <p>a<br>b<br></p><p><br></p>',
    ['One two', 'a\nb', ''],
  ],
  [
    'lists that count, are flat, or hold others',
    '<ol><li>a</li><li class="ql-indent-1">b</li><li>c</li></ol><ul><li>d<ul><li>e</li></ul></li></ul>',
    ['>1. a', '>>1. b', '>2. c', '>• d', '>>• e'],
  ],
  ['no mark of an empty entry before what follows', '<ul><li></li></ul><p>a</p>', ['a']],
  ['a list whose entries say that they have bullets', '<ol><li data-list="bullet">a</li></ol>', ['>• a']],
  [
    'media between the words of a line',
    'a<img src="//x.com/p.png">b<iframe class="ql-video" src="https://x.com/v.mp4"></iframe>',
    ['a', '[picture https://x.com/p.png]', 'b', '[video https://x.com/v.mp4]'],
  ],
  ['no scripts and styles', '<script>alert(1)</script><style>p{}</style><p onclick="x()">a</p>', ['a']],
  [
    'links to pages, phones and mail, and no others',
    ['https://x.com', 'tel:110', 'mailto:a@x.com', 'java\nscript:alert(1)', 'tavemi://pay', 'intent:#Intent']
      .map((href) => `<a href="${href}">a</a>`)
      .join(''),
    ['a(https://x.com)a(tel:110)a(mailto:a@x.com)aaa'],
  ],
  [
    'pages by https only, or from this machine',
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
])('%s', (_, html, blocks) => expect(told(html)).toEqual(blocks))

test('sizes, colours and places are those that the editor wrote', () => {
  const [block] = readHtml(
    '<h2 class="ql-align-center"><span class="ql-size-huge" style="color: rgb(1, 2, 3); width: url(x)">a</span></h2>',
  )
  expect(block).toMatchObject({ tag: 'h2', align: 'center', runs: [{ text: 'a' }] })
  expect(block.kind === 'text' && block.runs[0].look).toEqual({
    fontSize: 28,
    lineHeight: 35,
    fontWeight: '600',
    color: 'rgb(1, 2, 3)',
  })
})
