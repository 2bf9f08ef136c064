import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { serveFolder } from '../stand_in/platform/serve_folder.ts';
import { type PageHandler, startPlatform } from '../stand_in/platform/server.ts';
import { BUILD_FOLDER } from './build_for_tests.mjs';
import { PHONE_PAGE } from './pages.mjs';

/** The built pages, each in a stand-in phone, with the platform beside them. */
export const startPhone = (options: { port: number; phoneFolder: string }) =>
  startPlatform({ ...options, pages: servePage });

const serveFile = serveFolder(BUILD_FOLDER);

/** A phone's web view puts the host in place before the page's own scripts run. */
const servePage: PageHandler = async (request, response) => {
  const { pathname } = new URL(request.url ?? '/', 'http://localhost');
  const isProgram = pathname.endsWith('.html') && pathname !== PHONE_PAGE;
  const html = isProgram && (await readFile(join(BUILD_FOLDER, pathname), 'utf8').catch(() => ''));
  if (!html) return serveFile(request, response);
  response.setHeader('content-type', 'text/html; charset=utf-8');
  return response.end(html.replace('<head>', '<head><script src="/phone.js"></script>'));
};
