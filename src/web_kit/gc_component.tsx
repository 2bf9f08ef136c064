import { type ReactNode, Suspense } from 'react';
import { PAGE } from '../bridge/page_build';
import { trackApp } from '../services/analytics/tracking';
import { GqlProvider } from '../services/graphql/gql_provider';
import { AppThemeContainer } from './theme/app_theme_container';

interface GcComponentProps {
  user?: { person_id?: string };
  /** Shown while parts of the children still load. */
  fallback?: ReactNode;
  children?: ReactNode;
}

/** Hosts a dialog or player of the kit that stands outside the page's root. */
export const GcComponent = trackApp(
  PAGE.analyticsApp,
  'android',
)(function GcComponent({ user, fallback, children }: GcComponentProps) {
  return (
    <AppThemeContainer>
      <GqlProvider user={user}>
        <Suspense fallback={fallback}>{children}</Suspense>
      </GqlProvider>
    </AppThemeContainer>
  );
});
