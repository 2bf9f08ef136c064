import type { PeopleSearchEntry, PersonCache, RelatedUsers } from './people_records';

/** Lists each found person's parents right under them. Who is listed there has no group of their own. */
export function expandSearchResults(
  found: PeopleSearchEntry[],
  related: PersonCache<RelatedUsers>,
): PeopleSearchEntry[] {
  const parentsOf = (id: string) => related[id]?.person?.person?.parents ?? [];
  const secondaryIds = new Set(found.flatMap(({ id }) => parentsOf(id)).map(({ id }) => id));
  return found
    .filter(({ id }) => !secondaryIds.has(id))
    .flatMap((person) => [
      person,
      ...parentsOf(person.id).map((parent, index, parents) => ({
        ...parent,
        isSecondaryResult: true,
        primaryUser: { id: person.id, displayName: person.displayName },
        ...(index === parents.length - 1 && { isLastSecondaryResult: true }),
      })),
    ]);
}
