/*
 * Maps the path of a request to a file under one folder and streams it back, whole or as one byte
 * range. The size is read first, since the range check and the length headers depend on it.
 * Whatever is not a regular file gets a 404 before any other header is set.
 */
import { createReadStream } from 'node:fs';
import { stat } from 'node:fs/promises';
import { extname, join, normalize } from 'node:path';
import type { PageHandler } from './server.ts';

const CONTENT_TYPES: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.woff2': 'font/woff2',
  '.vtt': 'text/vtt',
  '.mp3': 'audio/mpeg',
  '.wav': 'audio/wav',
  '.mp4': 'video/mp4',
  '.webm': 'video/webm',
};

/** Serves files to every page, in parts where a player asks for them. */
export function serveFolder(folder: string): PageHandler {
  return async (request, response) => {
    const { pathname } = new URL(request.url ?? '/', 'http://localhost');
    const path = join(folder, normalize(decodeURIComponent(pathname)));
    const file = await stat(path).catch(() => null);
    if (!file?.isFile()) {
      response.writeHead(404).end();
      return;
    }
    response.setHeader('access-control-allow-origin', '*');
    response.setHeader('accept-ranges', 'bytes');
    response.setHeader('content-type', CONTENT_TYPES[extname(path)] ?? 'application/octet-stream');
    const part = readRange(request.headers.range, file.size);
    if (part) {
      const { start, end } = part;
      response.writeHead(206, {
        'content-range': `bytes ${start}-${end}/${file.size}`,
        'content-length': end - start + 1,
      });
    } else {
      response.writeHead(200, { 'content-length': file.size });
    }
    createReadStream(path, part).pipe(response);
  };
}

/**
 * With a size of 1000, "bytes=200-" gives 200 to 999, and "bytes=900-5000" is cut to 900 to 999. A
 * start at or past the end, a suffix such as "bytes=-500" or a list of ranges gives undefined, and
 * the whole file is sent.
 */
function readRange(header = '', size: number) {
  const [, start, end] = /^bytes=(\d+)-(\d*)$/.exec(header) ?? [];
  if (!start || Number(start) >= size) return undefined;
  return { start: Number(start), end: Math.min(Number(end || size), size - 1) };
}
