import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { projectRoot } from './pages.mjs';

const IMPORT =
  /(?:^(?:import|export)\s(?!type\s)[^;]*?from\s|^import\s|\bimport\()\s*'([^'./][^']*)'/gm;
const NOT_IN_PAGES = /^(node:|vitest|vite\b|@vitest\/|virtual:)|\.css$/;

/**
 * The libraries that the modules of these folders import. The development server prepares those that it is
 * told of, and does so again only when the list changes. One that it met later would reload the page in use.
 */
export function listLibraries(...folders) {
  const files = folders.flatMap((folder) => {
    const path = join(projectRoot, folder);
    return readdirSync(path, { recursive: true }).map((file) => join(path, file));
  });
  const names = files
    .filter((file) => /\.tsx?$/.test(file))
    .flatMap((file) =>
      [...readFileSync(file, 'utf8').matchAll(IMPORT)].map(([, name = '']) => name),
    );
  return [...new Set(names)].filter((name) => !NOT_IN_PAGES.test(name)).sort();
}
