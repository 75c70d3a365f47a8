const { transformIgnorePatterns } = require('jest-expo/web/jest-preset')

// Unit tests run on the browser side of every module; the sandbox has a runner of its own.
module.exports = {
  preset: 'jest-expo/web',
  roots: ['<rootDir>/src', '<rootDir>/settings'],
  // The first test of a file also reads its modules, which takes a busy machine seconds.
  testTimeout: 30_000,
  setupFiles: ['<rootDir>/scripts/jest-setup.js'],
  // The readers of QR codes and of PNG pictures come as ES modules only.
  transformIgnorePatterns: transformIgnorePatterns.map((pattern) =>
    pattern.replace('(?!(', '(?!(qr/|fast-png/|iobuffer/|'),
  ),
  moduleNameMapper: {
    '^react-native$': 'react-native-web',
    '^@/(.*)$': '<rootDir>/src/$1',
  },
}
