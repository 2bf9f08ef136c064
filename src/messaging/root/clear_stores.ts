import { useMemo } from 'react';
import { useLoadedFeatureFlags } from '../../services/feature_flags/feature_flags';

/** Empties the stores, in this order, of what belongs to a person who leaves or to a role that ends. */
export function useClearStores() {
  const [, featureFlags] = useLoadedFeatureFlags();
  return useMemo(() => {
    const stores = [featureFlags];
    return {
      clearUserData() {
        for (const store of stores) store.clearUserData();
      },
      clearRoleData(role?: string) {
        for (const store of stores) store.clearRoleData(role);
      },
    };
  }, [featureFlags]);
}
