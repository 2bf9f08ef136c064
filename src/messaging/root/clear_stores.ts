import { defaultRegistry } from 'react-sweet-state';

interface PersonalStore {
  clearUserData(): void;
  clearRoleData(role?: string): void;
}

/**
 * All that the page has used so far. Naming them here would load the script of every screen for
 * stores that hold nothing yet.
 */
const personalStores = () =>
  [...defaultRegistry.stores.values()]
    .map(({ actions }): Partial<PersonalStore> => actions)
    .filter((actions): actions is PersonalStore => 'clearUserData' in actions);

const clearing: PersonalStore = {
  clearUserData() {
    for (const store of personalStores()) store.clearUserData();
  },
  clearRoleData(role) {
    for (const store of personalStores()) store.clearRoleData(role);
  },
};

/** Empties the stores of what belongs to a person who leaves, or to a role that ends. */
export const useClearStores = () => clearing;
