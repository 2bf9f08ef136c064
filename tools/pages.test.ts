/*
 * Builds tiny programs with the real page settings and looks at what comes out. Each test hands a
 * line or two of code to `buildFrom`, which returns the output files without writing them. The
 * first test relies on `__PAGE__` becoming a fixed string for each page, so that the branch for
 * other pages can be dropped.
 */
import { build, mergeConfig, type Rollup } from 'vite';
import { expect, it } from 'vitest';
import { buildConfig } from './pages.mjs';

/** What a page consists of whose entry is this code and nothing else. */
async function buildFrom(code: string, page: string) {
  const entry = {
    name: 'entry',
    // Other ids get undefined, which leaves them to Vite, so the code can import real modules.
    resolveId: (id: string) => (id === 'entry' ? id : undefined),
    load: (id: string) => (id === 'entry' ? code : undefined),
  };
  const result = await build(
    mergeConfig(buildConfig(page, { outDir: 'unused' }), {
      plugins: [entry],
      build: { write: false, rolldownOptions: { input: 'entry' } },
    }),
  );
  return (result as Rollup.RollupOutput).output;
}

it('leaves out of a page the form of alerts that it does not use', async () => {
  const [host, inPage] = ['okAlertRequested', ':modal-backdrop-overlay'];
  const forms = async (page: string) => {
    const output = await buildFrom(
      `import { Alert } from '/src/library/dialogs/alert'; Alert.ok('Hello');`,
      page,
    );
    const program = output.map((file) => ('code' in file ? file.code : '')).join('\n');
    return [host, inPage].filter((form) => program.includes(form));
  };
  expect(await forms('one_up')).toEqual([host]);
  expect(await forms('messaging')).toEqual([inPage]);
});

it('adds the licence of each library and font that is in a page', async () => {
  const output = await buildFrom(`import 'js-cookie'; import '/base_font.css';`, 'one_up');
  const notices = output.find(({ fileName }) => fileName === 'one_up_licenses.txt');
  const text = String(notices && 'source' in notices && notices.source);
  // Picks the title lines, "name version (licence)". Comparing the whole list also fails on an
  // extra notice or another order.
  expect(text.match(/^\S+ [\d.]+ \(.*\)$/gm)).toEqual([
    expect.stringMatching(/^@fontsource\/nunito .*OFL/),
    expect.stringMatching(/^js-cookie .*MIT/),
  ]);
  expect(text).toContain('Permission is hereby granted');
});
