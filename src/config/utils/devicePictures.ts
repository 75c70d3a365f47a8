/** Pictures for devices whose product has none. */
export const defaultIcon = require('../../assets/images/device/default.png')
export const samllDefaultIcon = require('../../assets/images/device/defaultSmall.png')

/** Always empty, and only kept for panels that call it: pictures come with the product's configuration. */
export const getDevicePhoto = (_productKey?: string, _size?: number) => ''
