/** The first script of a page that runs in the stand-in phone: puts the host in place. */

import type { Person } from './answers';
import { Phone, type PhoneOptions } from './host';

/** What the desk hands to the page in one of its phones. */
export interface PhoneShell {
  person: Person;
  options: PhoneOptions;
  /** Called before the page's own scripts run. */
  connect(phone: Phone, page: Window & typeof globalThis): void;
}

declare global {
  interface Window {
    phone?: Phone;
    /** Set before the page's scripts run by whoever wants a phone of another kind. */
    phoneOptions?: PhoneOptions;
  }
  interface Element {
    /** On the frame around the page, when a person watches. */
    phoneShell?: PhoneShell;
  }
}

const shell = window.frameElement?.phoneShell;
window.phone = new Phone(window, window.phoneOptions ?? shell?.options, shell?.person);
shell?.connect(window.phone, window);
