/** A scanned or typed value as one segment of a path; ids, MACs and product keys stay as they are. */
export const pathSegment = (value: string | number) => encodeURIComponent(value).replaceAll('%3A', ':')

const encoded = (value: unknown) =>
  encodeURIComponent(String(value)).replace(/[!'()*]/g, (sign) =>
    `%${sign.charCodeAt(0).toString(16)}`.toUpperCase(),
  )

/** A query string, sorted by name. An array repeats its name for each entry; null and undefined are left out. */
export const queryText = (values: Record<string, unknown>) =>
  Object.keys(values)
    .sort()
    .flatMap((name) => [values[name]].flat().map((value) => [name, value]))
    .filter(([, value]) => value != null)
    .map((pair) => pair.map(encoded).join('='))
    .join('&')

/** Whether a path has "." or ".." as a segment, which would lead the request to another address. */
export const leavesItsPath = (path: string) =>
  path
    .split(/[?#]/)[0]
    .split('/')
    .some((segment) => /^(\.|%2e){1,2}$/i.test(segment))
