/** A scanned or typed value as one segment of a path; ids, MACs and product keys stay as they are. */
export const pathSegment = (value: string | number) => encodeURIComponent(value).replaceAll('%3A', ':')

/** Such a segment would lead the request to another address than its caller names. */
export const leavesItsPath = (path: string) =>
  path
    .split(/[?#]/)[0]
    .split('/')
    .some((segment) => /^(\.|%2e){1,2}$/i.test(segment))
