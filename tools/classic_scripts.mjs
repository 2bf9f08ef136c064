// Makes two classic scripts of a page's modules: a page at a file address runs no others.
import { basename } from 'node:path';
import { startPage } from './classic_start.mjs';

/**
 * The first script holds the entry and what it imports, also with `import()`: all that the page needs to
 * start. What those modules `import()` in turn stands in a second one beside it.
 */
export function classicScripts() {
  return [
    { name: 'classic-scripts', generateBundle: { order: 'post', handler: joinChunks } },
    {
      name: 'classic-script-at-end-of-body',
      enforce: 'post',
      transformIndexHtml: { order: 'post', handler: placeScript },
    },
  ];
}

function joinChunks(_options, bundle) {
  const chunks = Object.values(bundle).filter(({ type }) => type === 'chunk');
  const entry = chunks.find(({ isEntry }) => isEntry);
  const neededToStart = new Set([entry.fileName, ...entry.dynamicImports]);
  for (const name of neededToStart)
    for (const used of bundle[name].imports) neededToStart.add(used);
  const first = chunks.filter(({ fileName }) => neededToStart.has(fileName));
  const later = chunks.filter(({ fileName }) => !neededToStart.has(fileName));

  const laterScript = later.length > 0 ? `${basename(entry.fileName, '.js')}_later.js` : '';
  if (laterScript) {
    const source = `document.currentScript.addModules(${asModules(later)});\n`;
    this.emitFile({ type: 'asset', fileName: laterScript, source });
  }
  for (const { fileName } of chunks) if (fileName !== entry.fileName) delete bundle[fileName];
  entry.code = `(${startPage})(${asModules(first)},"./${entry.fileName}","${laterScript}");\n`;
}

/** The browser compiles a function in parentheses at once, and not a second time when it is called. */
function asModules(chunks) {
  const modules = chunks.map(
    ({ fileName, code }) => `"./${fileName}":((exports,require)=>{${code}\n})`,
  );
  return `{${modules.join(',\n')}}`;
}

/** The script stands at the end of the body, so that the page's elements exist when it runs. */
function placeScript(html) {
  const scripts = [];
  const withoutScripts = html
    .replace(/\s*<link rel="modulepreload"[^>]*>/g, '')
    .replace(/\s*<script type="module" crossorigin src="([^"]+)"><\/script>/g, (_tag, source) => {
      scripts.push(`    <script src="${source}"></script>\n`);
      return '';
    });
  return withoutScripts
    .replaceAll('rel="stylesheet" crossorigin', 'rel="stylesheet"')
    .replace('  </body>', () => `${scripts.join('')}  </body>`);
}
