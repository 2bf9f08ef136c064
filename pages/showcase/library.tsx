/**
 * Shows one library component alone: "?show=button" mounts what ./library/button.tsx exports by
 * default. A new component needs nothing but such a module.
 */
import '@fontsource/nunito/400.css';
import '@fontsource/nunito/700.css';
import type { ComponentType } from 'react';
import { createRoot } from 'react-dom/client';
import { Reports } from './reports';

const modules = import.meta.glob<{ default: ComponentType }>('./library/*.tsx');
const nameOf = (path: string) => path.replace(/^.*\/|\.tsx$/g, '');

function Index() {
  return (
    <ul className="showcase-index">
      {Object.keys(modules).map((path) => (
        <li key={path}>
          <a href={`?show=${nameOf(path)}`}>{nameOf(path)}</a>
        </li>
      ))}
    </ul>
  );
}

async function start() {
  const show = new URLSearchParams(location.search).get('show');
  const load = modules[`./library/${show}.tsx`];
  const Shown = load ? (await load()).default : Index;
  createRoot(document.getElementById('root') as HTMLElement).render(
    <>
      <Shown />
      <Reports />
    </>,
  );
}

start();
