/** Jest has no import() of its own: there it becomes a promised require(). */
const importAsRequire = ({ template }) => {
  const promised = template.expression(
    'Promise.resolve().then(() => { const m = require(FILE); return m?.__esModule ? m : { ...m, default: m } })',
  )
  return {
    visitor: {
      CallExpression(path) {
        if (path.node.callee.type === 'Import') path.replaceWith(promised({ FILE: path.node.arguments[0] }))
      },
    },
  }
}

module.exports = (api) => {
  api.cache(true)
  return { presets: ['babel-preset-expo'], env: { test: { plugins: [importAsRequire] } } }
}
