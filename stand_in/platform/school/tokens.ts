const PREFIX = 'token-of-';

/** A token names a person, or the class to which a shared device is signed in. */
export const tokenOf = (personOrClassId: string) => PREFIX + personOrClassId;

export function ownerOfToken(token = ''): string | undefined {
  return token.startsWith(PREFIX) ? token.slice(PREFIX.length) : undefined;
}
