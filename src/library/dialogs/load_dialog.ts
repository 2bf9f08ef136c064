import { Alert } from './alert';

/** Titles of the dialogs whose script still has to come: another press doesn't open a second one. */
const awaited = new Set<string>();

/** Resolves with a lazily imported dialog's module, or alerts the user and resolves with `null`. */
export async function loadDialog<Module>(
  title: string,
  chunk: Promise<Module>,
): Promise<Module | null> {
  const isAwaited = awaited.has(title);
  awaited.add(title);
  try {
    const module = await chunk;
    return isAwaited ? null : module;
  } catch {
    if (!isAwaited) void Alert.ok(title, 'Something went wrong. Please try again.');
    return null;
  } finally {
    awaited.delete(title);
  }
}
