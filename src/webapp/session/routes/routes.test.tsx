/*
 * Checks routing from the string helpers up to rendered routes. The tests of the kept parameter
 * and of the rendered routes change the page's real address, so it is put back after each test;
 * the others work on plain values. The rendered test also navigates through a second history,
 * which its Router was never given.
 */
import { afterEach, expect, test } from 'vitest';
import { mount } from '../../../../tests/mount';
import { createBrowserHistory, withPersistentQueryParams } from './history';
import { escapeForPattern, matchPath } from './path_pattern';
import { NestedRoute, Redirect, Route, Router, Switch, useParams } from './router';
import { isOwnPath, removeQueryParam, substringAfterLast, substringBeforeLast } from './url_utils';

const ownAddress = location.href;
afterEach(() => window.history.replaceState(null, '', ownAddress));

const address = () => location.pathname + location.search + location.hash;

// Each case starts at "/app/msg?class=7&other=1". "/msg/5" gains class=7 but not other=1, which
// isn't in the list; a class in the target itself, here 9, wins over the present one.
test.each([
  ['/msg/5', '/app/msg/5?class=7'],
  ['/msg?class=7', '/app/msg?class=7'],
  ['/msg/5?a=1&class=9#end', '/app/msg/5?class=9&a=1#end'],
  [{ search: 'a=1' }, '/app/msg?class=7&a=1'],
])('a history that keeps "class" takes %j to %s', (target, expected) => {
  window.history.replaceState(null, '', '/app/msg?class=7&other=1');
  const history = withPersistentQueryParams(createBrowserHistory, ['class'])({ basename: '/app' });
  history.replace(target);
  expect(address()).toBe(expected);
});

// Undefined stands for no match, and {} for a match without parameters; toEqual would let { id:
// undefined } pass as {} too. "AbC1234" fails as its seven characters don't fit a group of six.
test.each([
  ['/c/', '/c/:id?', {}],
  ['/c/a.b/msg/5', '/c/:id?', { id: 'a.b' }],
  ['/class', '/c/:id?', undefined],
  ['/activity/100%', '/activity/:id', { id: '100%' }],
  ['/activity/AbC1234', '/activity/:code([0-9a-zA-Z]{6})', undefined],
  ['/item/a.(b)%3A*', `/item/${escapeForPattern('a.(b):*')}`, {}],
  ['/a.(b', `/:id(${escapeForPattern('a.(b')})`, { id: 'a.(b' }],
  ['/axb', `/:id(${escapeForPattern('a.b')})`, undefined],
])('%s under the pattern %s gives %j', (pathname, path, params) => {
  expect(matchPath(pathname, { path })?.params).toEqual(params);
});

const Id = () => useParams().id;

test('routes see the navigations of every history, and nest', async () => {
  const { host, unmount } = mount(
    <Router history={createBrowserHistory()}>
      <Switch>
        <Route path="/c/:id?">
          <Id />
          <NestedRoute pathSuffix="/groups"> with groups</NestedRoute>
        </Route>
        <Redirect to="/c/first" />
      </Switch>
    </Router>,
  );
  await expect.poll(() => host.textContent).toBe('first');
  createBrowserHistory().replace('/c/second/groups');
  await expect.poll(() => host.textContent).toBe('second with groups');
  unmount();
});

// The last "msg/" starts at index 3 and is four long, so the text from index 7 is left: "5".
test('paths and queries are cut', () => {
  expect(substringBeforeLast('/msg', '/')).toBe('/msg');
  expect(substringAfterLast('/a/msg/5', 'msg/')).toBe('5');
  expect(removeQueryParam({ pathname: '/x', search: '?ref=y' }, 'ref')).toBe('/x');
});

test('only a path that stays on this site is an own path', () => {
  const targets = ['/c/1?a=//b', '/', '//a.example', '/\\a.example', '/\t/a.example', 'http://a'];
  expect(targets.filter(isOwnPath)).toEqual(['/c/1?a=//b', '/']);
});
