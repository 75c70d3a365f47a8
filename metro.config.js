const fs = require('node:fs')
const path = require('node:path')
const { getDefaultConfig } = require('expo/metro-config')
const { chosenSettings } = require('./settings/check.js')

const config = getDefaultConfig(__dirname)
const settingsFile = chosenSettings()
const committed = path.join(__dirname, 'settings', 'sandbox.json')
const { production } = JSON.parse(fs.readFileSync(settingsFile, 'utf8'))

// The settings of a build stand in one file; APP_SETTINGS names another than the sandbox's.
// The page that shows the components is only for people who build the app.
config.resolver.resolveRequest = (context, name, platform) => {
  if (production && name.endsWith('/ComponentPage/ComponentPage')) return { type: 'empty' }
  return name.endsWith('/settings/sandbox.json') && settingsFile !== committed
    ? { type: 'sourceFile', filePath: settingsFile }
    : context.resolveRequest(context, name, platform)
}

module.exports = config
