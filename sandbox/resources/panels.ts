import type { Resource } from '../http.ts'
import { panelNames, panelRelease, signature } from '../panels/build.ts'

/** The brand's server of panels: each release at an address of its own, with its signature beside it. */
export const panels: Resource = (app) => {
  app.get('/templates/:id/:file', async (c) => {
    const { id, file } = c.req.param()
    for (const name of panelNames) {
      const { templateId, stamp, archive } = await panelRelease(name)
      const archiveName = `${templateId}.${stamp}.zip`
      if (id !== templateId) continue
      if (file === archiveName) {
        return c.body(archive, 200, {
          'content-type': 'application/zip',
          'content-length': String(archive.length),
        })
      }
      if (file === `${archiveName}.sig`) return c.text(signature(archiveName, archive))
    }
    return c.notFound()
  })
}
