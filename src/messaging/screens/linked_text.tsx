import Linkify from 'linkify-react';
import { find, type Opts } from 'linkifyjs';
import { webAddressOf } from '../../basics/web_address';

export interface FoundLink {
  /** What opens. */
  href: string;
  /** As it is written. */
  value: string;
}

/** The texts are written by other people, so only http and https addresses become links. */
const OPTIONS = {
  defaultProtocol: 'https',
  target: '_blank',
  rel: 'noopener noreferrer',
} satisfies Opts;

/** The finder is slow, and at its first text it builds its tables: no text without one of these goes there. */
const PART_OF_EVERY_ADDRESS = /[.:]\S/;

export const findLinks = (text: string): FoundLink[] =>
  PART_OF_EVERY_ADDRESS.test(text)
    ? find(text, 'url', OPTIONS).filter(({ href }) => webAddressOf(href))
    : [];

interface LinkedTextProps {
  text: string;
  linkClassName?: string;
  /** Given an address as it is written. One that is refused stays plain text. */
  isRefused?(value: string): boolean;
}

/** A plain text whose web addresses are links. */
export function LinkedText({ text, linkClassName, isRefused }: LinkedTextProps) {
  const allowed = findLinks(text).filter(({ value }) => !isRefused?.(value));
  if (allowed.length === 0) return text;
  const validate = (value: string) => allowed.some((link) => link.value === value);
  return <Linkify options={{ ...OPTIONS, className: linkClassName, validate }}>{text}</Linkify>;
}
