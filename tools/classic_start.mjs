/**
 * Starts a page of classic scripts. The build copies this function to the head of the first one, so it uses
 * nothing from around it.
 *
 * The second script is read once the page is idle, or at once when an `import()` asks for it. Such an import
 * never fails: the user is told of a long wait or a failure, and the script is read again until it comes.
 */
export function startPage(modules, entry, laterScript) {
  const IDLE_AFTER_MS = 3000;
  const PATIENCE_MS = 500;
  const RETRY_AFTER_MS = 2000;

  const loaded = {};
  let reading;
  let arrival;

  /** The bundler calls this for an `import()` in a `then`, which waits where the answer is a promise. */
  function require(name) {
    if (modules[name]) return run(name);
    arrival ??= waitForLaterScript();
    return arrival.then(() => run(name));
  }

  function run(name) {
    if (!loaded[name]) {
      loaded[name] = {};
      modules[name](loaded[name], require);
    }
    return loaded[name];
  }

  function readLaterScript() {
    reading ??= new Promise((resolve, reject) => {
      const script = document.createElement('script');
      script.addModules = (more) => {
        script.onload = null;
        resolve(Object.assign(modules, more));
      };
      // A script that ran whole has added its modules before it tells that it is loaded.
      script.onload = script.onerror = () => {
        reading = undefined;
        reject(new Error(`${laterScript} could not be read`));
      };
      script.src = laterScript;
      document.head.append(script);
    });
    return reading;
  }

  async function waitForLaterScript() {
    const notice = document.createElement('div');
    notice.setAttribute('role', 'status');
    notice.style.cssText =
      'position:fixed;z-index:9999;top:25%;left:50%;transform:translateX(-50%);padding:8px 20px;border-radius:50px;background:#fff;color:#333;box-shadow:0 0 5px rgba(0,0,0,.3);font:bold 16px Nunito,sans-serif;text-align:center;pointer-events:none';
    const timer = setTimeout(() => {
      notice.textContent ||= 'Loading…';
      document.body.append(notice);
    }, PATIENCE_MS);
    const readUntilItComes = () =>
      readLaterScript().catch(async () => {
        notice.textContent = 'This takes longer than usual. Trying again…';
        await new Promise((resolve) => setTimeout(resolve, RETRY_AFTER_MS));
        return readUntilItComes();
      });
    await readUntilItComes();
    clearTimeout(timer);
    notice.remove();
  }

  run(entry);
  // A failure here is reported to the host, like any other that nothing handles.
  if (laterScript) setTimeout(() => requestIdleCallback(readLaterScript), IDLE_AFTER_MS);
}
