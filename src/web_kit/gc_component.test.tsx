/*
 * Checks what a host outside the page's root passes on to its children: the GraphQL client, the
 * tracking scope, and the theme with its breakpoints and font sizes. A second test follows an
 * override through the theme store.
 */
import { useApolloClient } from '@apollo/client/react';
import Typography from '@mui/material/Typography';
import { afterEach, expect, test } from 'vitest';
import { page, userEvent } from 'vitest/browser';
import { mount } from '../../tests/mount';
import { mountHook } from '../../tests/mount_hook';
import { addTrackingListener } from '../services/analytics/tracking';
import { CoreButton } from './controls/core_button';
import { GcComponent } from './gc_component';
import { useAppTheme } from './theme/app_theme';
import { transparentBackgroundTheme } from './theme/transparent_background_theme';

/**
 * `useApolloClient` throws when no client is provided, so the text appears only under a provider.
 */
function ClientProbe() {
  return <p>{useApolloClient() && 'has a client'}</p>;
}

// Undoes the resizing, also when a test fails halfway through its widths.
afterEach(() => page.viewport(800, 600));

test('what it hosts has the theme, the tracking scope and the client', async () => {
  const events: unknown[] = [];
  const stop = addTrackingListener((...event) => events.push(event));
  const { host, unmount } = mount(
    <GcComponent>
      <ClientProbe />
      <CoreButton instrument="openMenu">Menu</CoreButton>
      <Typography variant="h4" sx={{ order: { xs: 0, sm: 600, md: 992, lg: 1280, xl: 1920 } }}>
        Heading
      </Typography>
    </GcComponent>,
  );
  const button = host.querySelector('button') as HTMLElement;
  await userEvent.click(button);
  expect(events).toEqual([['openMenu', { app: 'Webapp', platform: 'android' }]]);
  // The theme's `unset` lets the button inherit its text transform, which comes out as `none` here
  // instead of MUI's capitals.
  expect(getComputedStyle(button)).toMatchObject({ fontFamily: 'Nunito', textTransform: 'none' });
  expect(host.textContent).toContain('has a client');

  const heading = host.querySelector('h4') as HTMLElement;
  const atWidth: Record<number, string> = {};
  // The last pixel before each breakpoint and the first one at it. The heading's `order` equals
  // the breakpoint in force, so 991 must still give 600 and 992 must give 992.
  for (const width of [599, 600, 991, 992, 1279, 1280, 1919, 1920]) {
    await page.viewport(width, 600);
    const { order, fontSize } = getComputedStyle(heading);
    atWidth[width] = `${order}: ${Number.parseInt(fontSize, 10)}px`;
  }
  expect(atWidth).toEqual({
    599: '0: 22px',
    600: '600: 25px',
    991: '600: 25px',
    992: '992: 25px',
    1279: '992: 25px',
    1280: '1280: 28px',
    1919: '1280: 28px',
    1920: '1920: 28px',
  });
  unmount();
  stop();
});

test('a theme override lasts until the next theme is set without one', async () => {
  const { latest, unmount } = mountHook(useAppTheme);
  const [{ theme }, { setAppTheme, setOverrideAppThemeFunction }] = latest();
  const background = () => latest()[0].theme.palette.background.default;
  // The override is applied at once to the theme in force, without waiting for the next
  // `setAppTheme`.
  setOverrideAppThemeFunction(transparentBackgroundTheme);
  await expect.poll(background).toBe('rgba(0, 0, 0, 0)');
  setOverrideAppThemeFunction();
  // A copy of the transparent theme. With the override gone it is stored unchanged, so the
  // background stays transparent.
  setAppTheme({ ...latest()[0].theme });
  await expect.poll(background).toBe('rgba(0, 0, 0, 0)');
  // The theme read before the override. It is stored as the same object, which `toBe` checks.
  setAppTheme(theme);
  await expect.poll(() => latest()[0].theme).toBe(theme);
  unmount();
});
