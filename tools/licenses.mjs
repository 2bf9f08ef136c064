import { readdirSync, readFileSync } from 'node:fs';
import { join, resolve } from 'node:path';

const PACKAGES = resolve(import.meta.dirname, '../node_modules');
const NOTICE_FILE = /^(licen[cs]e|copying|notice)/i;
/** For packages that come without the text of their licence: a file for each, by its SPDX identifier. */
const LICENSE_TEXTS = resolve(import.meta.dirname, 'license_texts');
const SHORTEST_LICENSE = 500;

/** Writes the licence notices of every package of which a page carries something, be it a font. */
export function licenseNotices(page) {
  const usedFiles = new Set();
  return {
    name: 'license-notices',
    config: () => ({ css: { postcss: { plugins: [noteFonts(usedFiles)] } } }),
    generateBundle(_options, bundle) {
      for (const { moduleIds = [] } of Object.values(bundle)) {
        for (const id of moduleIds) usedFiles.add(id);
      }
      const folders = new Set([...usedFiles].map(packageFolderOf).filter(Boolean));
      const source = [...folders]
        .map(readNotice)
        .sort()
        .join(`\n${'-'.repeat(80)}\n\n`);
      this.emitFile({ type: 'asset', fileName: `${page}_licenses.txt`, source });
    },
  };
}

/** A package's sheet is imported by ours, or ours names a package's file as `url("@fontsource/nunito/…")`. */
const noteFonts = (usedFiles) => ({
  postcssPlugin: 'note-fonts',
  Declaration({ value, source }) {
    usedFiles.add(source.input.file);
    for (const [, path] of value.matchAll(/url\("(@[^"]+)"\)/g))
      usedFiles.add(join(PACKAGES, path));
  },
});

const packageFolderOf = (file) =>
  /^.*[\\/]node_modules[\\/](@[^\\/]+[\\/])?[^\\/]+/.exec(file)?.[0];

function readNotice(folder) {
  const facts = JSON.parse(readFileSync(join(folder, 'package.json'), 'utf8'));
  const { name, version, license, author } = facts;
  const notices = readdirSync(folder)
    .filter((file) => NOTICE_FILE.test(file))
    .map((file) => readFileSync(join(folder, file), 'utf8').trim());
  if (notices.join().length < SHORTEST_LICENSE) {
    if (author) notices.push(`Copyright (c) ${author.name ?? author}`);
    notices.push(readFileSync(join(LICENSE_TEXTS, `${license}.txt`), 'utf8').trim());
  }
  return `${[`${name} ${version} (${license})`, ...notices].join('\n\n')}\n`;
}
