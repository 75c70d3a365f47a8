// Prints a settings file for a build: "{stamp}" in a panel's address becomes the stamp of the panel as it is now.
import { readFileSync } from 'node:fs'
import { withStamps } from './build.ts'

process.stdout.write(await withStamps(readFileSync(process.argv[2], 'utf8')))
