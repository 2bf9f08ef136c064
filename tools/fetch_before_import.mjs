/**
 * Fetches all files of some scripts before these are imported, and the `import()` then finds them in the
 * browser's cache. Older web views never ask again for a module whose request has failed once; a fetch can be
 * tried again. It costs time, so it is for scripts without which somebody's work could not go on.
 */
export function fetchBeforeImport(scripts) {
  return {
    name: 'fetch-before-import',
    transform: {
      filter: { id: /^\0vite\/preload-helper\.js$/ },
      handler: (code) => `${code.replace('export const __vitePreload', 'const importModule')};
        ${fetchFiles}
        export const __vitePreload = async (load, files, ...rest) => {
          if (${scripts}.test(files?.[0])) await fetchFiles(files);
          return importModule(load, files, ...rest);
        };`,
    },
  };
}

/** Runs in the page. */
async function fetchFiles(files) {
  const isNew = (file) => !document.querySelector(`[src$="/${file}"], [href$="/${file}"]`);
  const fetchFile = async (file) => {
    const response = await fetch(`/${file}`);
    if (!response.ok) throw new Error(`${file} could not be fetched: ${response.status}`);
    await response.arrayBuffer();
  };
  await Promise.all(files.filter(isNew).map(fetchFile));
}
