/*
 * Checks two things about written addresses: whether `URL_REGEXP` takes one as whole, and which
 * address, if any, `webAddressOf` opens for it.
 */
import { expect, test } from 'vitest';
import { URL_REGEXP, webAddressOf } from './web_address';

test.each([
  ['https://classes.example:8080/a/b?c=d', true],
  ['HTTP://localhost', true],
  ['http://127.0.0.1/', true],
  ['https://classes.example?q=1', true],
  ['classes.example', false],
  ['https://classes.example/a b', false],
  ['https://classes', false],
])('%s is a whole web address: %s', (address, isWhole) => {
  expect(URL_REGEXP.test(address)).toBe(isWhole);
});

test.each([
  ['https://bees.example', 'https://bees.example'],
  ['HTTP://bees.example/Käse?q=1#top', 'HTTP://bees.example/Käse?q=1#top'],
  ['http://intranet/hive', 'http://intranet/hive'],
  [' bees.example/hive ', 'http://bees.example/hive'],
  ['bees.example:8080', 'http://bees.example:8080'],
  ['//bees.example/hive', 'http://bees.example/hive'],
  // A phone would go to the second one.
  ['https://bees.example\\@wasps.example/', 'https://bees.example/@wasps.example/'],
  ['https://bees.exam\nple/hive', 'https://bees.example/hive'],
  ['https:bees.example', 'https://bees.example/'],
  ['javascript:alert(1)', undefined],
  [' \tJava\nScript:alert(1)', undefined],
  ['\u0001javascript:alert(1)', undefined],
  ['file:///sdcard/notes.txt', undefined],
  ['intent://bees.example#Intent;scheme=http;end', undefined],
  ['data:text/html,<p>', undefined],
  ['mailto:kim@bees.example', undefined],
  ['tel:112', undefined],
  ['/logout', undefined],
  ['bees and honey', undefined],
  ['', undefined],
  [{ href: 'https://bees.example' }, undefined],
])('%j opens %s', (written, opened) => {
  expect(webAddressOf(written)).toBe(opened);
});
