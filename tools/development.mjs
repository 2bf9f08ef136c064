/*
 * Serves the pages from the working tree: one HTTP server carries the platform, the pages' HTML
 * and Vite's modules. startPhone fills in the environment, starts Vite as a middleware, loads the
 * platform's TypeScript through it, and hands the platform this server with a handler for pages.
 * That handler transforms the HTML of page addresses itself and leaves other requests to Vite.
 */
import { readFile } from 'node:fs/promises';
import { createServer as createHttpServer } from 'node:http';
import { resolve } from 'node:path';
import { createServer } from 'vite';
import { listLibraries } from './libraries.mjs';
import { PHONE_PAGE, projectRoot, STAND_IN_ALIAS, sharedConfig } from './pages.mjs';
import { STAND_IN_SETTINGS } from './stand_in_settings.mjs';

/** The pages as they are in the working tree, each in a stand-in phone, with the platform beside them. */
export async function startPhone({ port, phoneFolder }) {
  Object.assign(process.env, { ...STAND_IN_SETTINGS, ...process.env });
  const shared = sharedConfig();
  // Vite's hot reload listens on this same server, so it has to exist before Vite does.
  const server = createHttpServer();
  const vite = await createServer({
    ...shared,
    resolve: { alias: { ...shared.resolve.alias, ...STAND_IN_ALIAS } },
    plugins: [...shared.plugins, phoneAroundPages()],
    appType: 'custom',
    optimizeDeps: { include: listLibraries('src', 'pages', 'stand_in/phone') },
    server: { middlewareMode: true, fs: { allow: [projectRoot] }, hmr: { server } },
  });
  const { startPlatform } = await vite.ssrLoadModule('/stand_in/platform/server.ts');
  const phoneFile = resolve(projectRoot, 'stand_in/phone/phone.html');
  return startPlatform({
    port,
    server,
    phoneFolder,
    pages: async (request, response) => {
      const { pathname } = new URL(request.url, 'http://localhost');
      const file =
        pathname === PHONE_PAGE ? phoneFile : pathname.endsWith('.html') && pageFile(pathname);
      if (!file) return vite.middlewares(request, response);
      try {
        const html = await vite.transformIndexHtml(request.url, await readFile(file, 'utf8'));
        response.writeHead(200, { 'content-type': 'text/html; charset=utf-8' }).end(html);
      } catch (error) {
        // A page that doesn't exist fails in readFile with ENOENT; any other failure, as in a
        // transform, shows its message with status 500.
        response.writeHead(error.code === 'ENOENT' ? 404 : 500).end(String(error.message));
      }
    },
  });
}

/**
 * The dot makes the address relative: /a.html becomes pages/a.html, where resolve would otherwise
 * start again from the root.
 */
const pageFile = (pathname) => resolve(projectRoot, 'pages', `.${pathname}`);

/** A phone's web view puts the host in place before the page's own scripts run. */
function phoneAroundPages() {
  return {
    name: 'phone-around-pages',
    transformIndexHtml: {
      order: 'pre',
      handler: (_html, { path }) =>
        path === PHONE_PAGE
          ? []
          : [
              {
                tag: 'script',
                attrs: { type: 'module', src: '/stand_in/phone/install.ts' },
                injectTo: 'head-prepend',
              },
            ],
    },
  };
}
