// Draws pages as a phone lays them out: `node scripts/phone/draw.mjs Account NotificationSet`, or `all`. Other phones:
// `--system ios --size 360x640 --language en-US`.
import { parseArgs } from 'node:util'
import { install } from '../lib.mjs'
import { program, visit } from './programs.mjs'

const text = (value) => ({ type: 'string', default: value })
const { values, positionals: pages } = parseArgs({
  allowPositionals: true,
  options: { system: text('android'), size: text('390x844'), language: text('zh-CN') },
})
if (!pages.length) throw new Error('Which page? For example Account, or all.')
await install()
const { file, output } = await program(values.system)
if (!file) throw new Error(output)
const visited = await visit(values.system, file, { ...values, pages })
console.log(visited.output.trimEnd())
process.exit(visited.code)
