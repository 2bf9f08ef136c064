/*
 * Starts the page with two apps, each fetched when first rendered.
 */
import { lazy } from 'react';
import { startPage } from './start_page';

startPage({
  SignedOutApp: lazy(() => import('../../webapp/sign_in/logged_out_app')),
  SignedInApp: lazy(() => import('../screens/messaging_app')),
});
