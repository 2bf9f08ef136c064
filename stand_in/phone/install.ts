/** The first script of a page that runs in the stand-in phone: puts the host in place. */

import type { Person } from './answers';
import { Phone, type PhoneOptions } from './host';

export interface PhoneShell {
  person: Person;
  connect(phone: Phone): void;
}

declare global {
  interface Window {
    phone?: Phone;
    /** Set before the page's scripts run by whoever wants a phone of another kind. */
    phoneOptions?: PhoneOptions;
    /** On the window around the page, when a person watches. */
    phoneShell?: PhoneShell;
  }
}

const shell = window.parent === window ? undefined : window.parent.phoneShell;
window.phone = new Phone(window, window.phoneOptions, shell?.person);
shell?.connect(window.phone);
