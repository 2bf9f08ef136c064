/** A random (version 4) UUID. Older web views have no `crypto.randomUUID`. */
export function generateUuid(): string {
  return 'xxxxxxxx-xxxx-4xxx-yxxx-xxxxxxxxxxxx'.replace(/[xy]/g, (place) => {
    const [random = 0] = crypto.getRandomValues(new Uint8Array(1));
    return (place === 'x' ? random % 16 : 8 + (random % 4)).toString(16);
  });
}
