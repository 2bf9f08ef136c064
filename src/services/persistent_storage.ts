import Cookies from 'js-cookie';
import { ServiceSettings } from '../bridge/service_settings';

/** Shortens a key to a 32-bit hash. */
function hashKey(key: string): string {
  let hash = 0;
  for (let index = 0; index < key.length; index++) {
    hash = (Math.imul(hash, 31) + key.charCodeAt(index)) | 0;
  }
  return `UP-${Math.abs(hash).toString(36)}`;
}

/** Small texts in cookies. All sites of the service see them, until the browser is closed. */
export const persistentStorage = {
  async get(key: string): Promise<string | undefined> {
    return Cookies.get(key);
  },
  async set(key: string, value: string): Promise<string> {
    Cookies.set(key, value, { path: '/', domain: ServiceSettings.parentDomain });
    return value;
  },
  getHashed: (key: string) => persistentStorage.get(hashKey(key)),
  setHashed: (key: string, value: string) => persistentStorage.set(hashKey(key), value),
};
