/** Objects are accessible until somebody says otherwise. */
export function getFabricObjectIsAccessible(object: { orvaneIsAccessible?: unknown }): boolean {
  return object.orvaneIsAccessible !== false;
}
