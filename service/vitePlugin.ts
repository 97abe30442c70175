import path from 'node:path'
import { type Connect, type Logger, type Plugin, normalizePath } from 'vite'
import type { Letter } from './accounts.ts'
import { answerOnNode } from './node.ts'
import { type Handler, createService } from './service.ts'
import { fileStore } from './store.ts'

const HERE = import.meta.dirname

/** Brings the account service to the development and the preview server, on their own address. */
export function accountService({ doors = false } = {}): Plugin[] {
  /** Made at the first call: most runs of Vite need none. What tests do is forgotten with the server. */
  let service: Handler | undefined

  const mount = (middlewares: Connect.Server, logger: Logger, show: (letter: Letter) => void = () => {}) => {
    function send(letter: Letter) {
      logger.info(`  ✉ ${letter.email}: ${letter.text}`, { timestamp: true })
      show(letter)
    }
    middlewares.use((request, response, next) => {
      if (!/^\/(api|__service)\//.test(request.url ?? '')) return next()
      service ??= createService({ doors, send, ...(!doors && { store: fileStore(path.join(HERE, '.data')) }) })
      answerOnNode(service, request, response).catch(next)
    })
  }

  return [
    {
      name: 'account-service',
      apply: 'serve',
      config: () => ({
        server: {
          // Callers from anywhere are the service's own business.
          cors: { preflightContinue: true },
          // What Vite keeps to itself anyway, and the accounts.
          fs: { deny: ['.env', '.env.*', '*.{crt,pem,key,p12,pfx,cer,der}', '.npmrc', '.yarnrc.yml', '**/.git/**', '**/service/.data/**'] },
        },
      }),
      configureServer: ({ middlewares, config, ws }) => mount(middlewares, config.logger, (letter) => ws.send('service:letter', letter)),
      configurePreviewServer: ({ middlewares, config }) => mount(middlewares, config.logger),
      // A page under development shows the letters that nobody can send.
      transformIndexHtml: { order: 'pre', handler: (_html, { server }) => server && [{ tag: 'script', attrs: { type: 'module', src: '/service/mailbox.ts' }, injectTo: 'body' }] },
    },
    {
      name: 'no-account-service',
      apply: 'build',
      load(id) {
        if (id.startsWith(`${normalizePath(HERE)}/`)) this.error(`${id} is for development and must not get into the built site.`)
      },
    },
  ]
}
