import { AccountContainer } from '../../services/containers/account_container';
import { FeatureFlagsContainer } from '../../services/containers/feature_flags_container';
import { LoggingContainer } from '../../services/containers/logging_container';
import { NetworkConnectionContainer } from '../../services/containers/network_connection_container';
import {
  useFeatureFlagDeliveryCount,
  useLoadedFeatureFlags,
} from '../../services/feature_flags/feature_flags';
import { useAuth } from './auth/use_auth';
import { pageLogger } from './logging/remote_log';

/** Fills the page-wide containers that the library and the creative tool read. */
export function GlobalContainers() {
  const [{ authUser, authRole }] = useAuth();
  const [featureFlags] = useLoadedFeatureFlags();
  const deliveryCount = useFeatureFlagDeliveryCount();
  return (
    <>
      <AccountContainer currentRole={authRole} personId={authUser?.person_id} />
      {/* It keeps its first map, and flags are loaded only when the sign-in changes. */}
      {deliveryCount > 0 && (
        <FeatureFlagsContainer key={deliveryCount} featureFlags={featureFlags} />
      )}
      <NetworkConnectionContainer isOnline />
      <LoggingContainer logging={pageLogger} />
    </>
  );
}
