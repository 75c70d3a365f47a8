/** Jest supports neither import() nor require.context(): in tests both become a require(). */
const importAsRequire = ({ template }) => {
  // A dynamic import resolves to a namespace with a `default`; a CommonJS module has none, so its
  // exports are spread and it is itself put under `default`. Because `require` runs inside `then`,
  // a failing module rejects the promise instead of throwing.
  const promised = template.expression(
    'Promise.resolve().then(() => { const m = require(FILE); return m?.__esModule ? m : { ...m, default: m } })',
  )
  const fromFolder = template.expression(
    "(file) => require(require('node:path').join(__dirname, FOLDER, file))",
  )
  return {
    visitor: {
      CallExpression(path) {
        const { callee, arguments: given } = path.node
        const isContext = path.get('callee').matchesPattern('require.context')
        if (callee.type === 'Import') path.replaceWith(promised({ FILE: given[0] }))
        else if (isContext) path.replaceWith(fromFolder({ FOLDER: given[0] }))
      },
    },
  }
}

module.exports = (api) => {
  // Babel keeps the returned configuration for as long as the process runs.
  api.cache(true)
  return { presets: ['babel-preset-expo'], env: { test: { plugins: [importAsRequire] } } }
}
