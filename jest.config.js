const { transformIgnorePatterns } = require('jest-expo/web/jest-preset')

// Unit tests use the `.web` version of every module; the sandbox's tests run in Node's own test runner.
module.exports = {
  preset: 'jest-expo/web',
  roots: ['<rootDir>/src', '<rootDir>/settings'],
  passWithNoTests: false,
  // The first test of a file also loads its modules, which takes seconds on a busy machine.
  testTimeout: 30_000,
  setupFiles: ['<rootDir>/scripts/jest-setup.js'],
  // The packages for QR codes and PNG pictures are ES modules, which Babel has to compile for Jest.
  transformIgnorePatterns: transformIgnorePatterns.map((pattern) =>
    pattern.replace('(?!(', '(?!(qr/|fast-png/|iobuffer/|'),
  ),
  moduleNameMapper: {
    '^react-native$': 'react-native-web',
    '^@/(.*)$': '<rootDir>/src/$1',
  },
}
