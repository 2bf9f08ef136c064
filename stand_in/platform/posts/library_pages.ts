/** The activity library: pages of the server, which the web app shows in a frame. */

import type { IncomingMessage, ServerResponse } from 'node:http';
import { readData } from '../school/read_data.ts';

export const LIBRARY_PATH = '/pages/falvendo/activity_library/';

/** Each has a page. */
const SUBJECTS: Record<string, string> = { science: 'Science', maths: 'Maths' };

/**
 * The paths go without the leading slash, as "pages/falvendo/activity_library/science". The order
 * of SUBJECTS matters, because the activity endpoints open the first tab at the start.
 */
export const LIBRARY_TABS = Object.keys(SUBJECTS).map((id) => ({
  id,
  page_path: LIBRARY_PATH.slice(1) + id,
}));

interface Prompt {
  id: string;
  subject: string;
  name: string;
  text: string;
  pictures: string[];
  date: string;
}

export const libraryPrompts = () => readData<Prompt[]>('library');

const STYLE = `
  body { margin: 0; padding: 16px; font: 16px sans-serif; color: #333 }
  nav, main { display: flex; flex-wrap: wrap; align-items: center; gap: 16px; margin-bottom: 16px }
  a { padding: 8px 0; color: #396fbf }
  a[aria-current=true] { color: inherit; font-weight: bold; text-decoration: none }
  button { padding: 8px; border: 1px solid #ccc; border-radius: 6px; background: #fff; font: inherit }
  img { display: block; width: 280px; height: 210px; margin-bottom: 8px }`;

export function serveLibraryPage(request: IncomingMessage, response: ServerResponse) {
  const { pathname } = new URL(request.url ?? '/', 'http://localhost');
  const subject = pathname.slice(LIBRARY_PATH.length);
  // What follows LIBRARY_PATH must be exactly a subject's id: "maths" is served, while an empty
  // rest or "maths/more" gets 404. Object.hasOwn also keeps out inherited names such as
  // "toString".
  if (!Object.hasOwn(SUBJECTS, subject)) return response.writeHead(404).end('No such page.');
  // The links are relative, so they stay in the same folder. The query has no effect here, since
  // only the pathname is read.
  const tabs = Object.entries(SUBJECTS).map(
    ([id, name]) => `<a href="${id}?grade=3" aria-current="${id === subject}">${name}</a>`,
  );
  const cards = libraryPrompts()
    .filter((prompt) => prompt.subject === subject)
    .map(({ id, name, pictures }) =>
      messageButton(`<img alt="" src="/media/${pictures[0]}">${name}`, 'viewPromptDetails', id),
    );
  return response
    .writeHead(200, { 'content-type': 'text/html; charset=utf-8' })
    .end(`<!doctype html>
    <html lang="en"><title>${SUBJECTS[subject]}</title><style>${STYLE}</style>
    <nav>${tabs.join('')}${messageButton('New activity', 'createPrompt')}</nav>
    <main>${cards.join('')}</main></html>`);
}

/**
 * The button calls a function of the page around the frame, which a browser allows only if both
 * have the same origin.
 */
function messageButton(content: string, action: string, promptId?: string): string {
  // JSON.stringify leaves out an undefined promptId, so "New activity" sends empty parameters. Its
  // double quotes are why the attribute stands in single ones.
  const message = JSON.stringify({ action, parameters: { promptId } });
  return `<button onclick='parent.processPromptLibraryMessage(${message})'>${content}</button>`;
}
