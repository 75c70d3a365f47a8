/** A scanned or typed value as one segment of a path; ids, MACs and product keys stay as they are. */
export const pathSegment = (value: string | number) => encodeURIComponent(value).replaceAll('%3A', ':')

const encoded = (value: unknown) =>
  encodeURIComponent(String(value)).replace(/[!'()*]/g, (sign) =>
    `%${sign.charCodeAt(0).toString(16)}`.toUpperCase(),
  )

/** Names in alphabetical order. A list gives its name once an entry; what has no value stays out. */
export const queryText = (values: Record<string, unknown>) =>
  Object.keys(values)
    .sort()
    .flatMap((name) => [values[name]].flat().map((value) => [name, value]))
    .filter(([, value]) => value != null)
    .map((pair) => pair.map(encoded).join('='))
    .join('&')

/** Such a segment would lead the request to another address than its caller names. */
export const leavesItsPath = (path: string) =>
  path
    .split(/[?#]/)[0]
    .split('/')
    .some((segment) => /^(\.|%2e){1,2}$/i.test(segment))
