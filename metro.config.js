const path = require('node:path')
const { getDefaultConfig } = require('expo/metro-config')
const { chosenSettings } = require('./settings/check.js')

const config = getDefaultConfig(__dirname)
const settingsFile = chosenSettings()
const committed = path.join(__dirname, 'settings', 'sandbox.json')

// The settings of a build stand in one file; APP_SETTINGS names another than the sandbox's.
config.resolver.resolveRequest = (context, name, platform) =>
  name.endsWith('/settings/sandbox.json') && settingsFile !== committed
    ? { type: 'sourceFile', filePath: settingsFile }
    : context.resolveRequest(context, name, platform)

module.exports = config
