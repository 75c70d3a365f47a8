/**
 * Lets Metro bundle the bare page with the packages installed at the repository's root.
 */
const path = require('node:path')
const { getDefaultConfig } = require('expo/metro-config')

const config = getDefaultConfig(__dirname)
const root = path.resolve(__dirname, '../../..')
config.watchFolders = [path.join(root, 'node_modules')]
config.resolver.nodeModulesPaths = [path.join(root, 'node_modules')]

module.exports = config
