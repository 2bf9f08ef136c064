/*
 * Mounts the desk in the root element, which the page must already contain.
 */
import { StrictMode } from 'react';
import { createRoot } from 'react-dom/client';
import { Desk } from './desk/desk';
import './phone.css';

createRoot(document.getElementById('root') as HTMLElement).render(
  <StrictMode>
    <Desk />
  </StrictMode>,
);
