import { Alert } from './alert';

/** Resolves with a lazily imported dialog's module, or alerts the user and resolves with `null`. */
export function loadDialog<Module>(title: string, chunk: Promise<Module>): Promise<Module | null> {
  return chunk.catch(() => {
    void Alert.ok(title, 'Something went wrong. Please try again.');
    return null;
  });
}
