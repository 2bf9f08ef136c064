import Cookies from 'js-cookie';

// Module tests run in a bare page: it counts as the creative tool's unless a test marks it otherwise.
document.documentElement.dataset.page ??= 'creative_tool';

// The development server reads the mark once, before any test can set it.
Object.defineProperty(globalThis, '__PAGE__', {
  configurable: true,
  get: () => document.documentElement.dataset.page,
});

// Test files take turns in a few tabs, in an order that differs from run to run.
localStorage.clear();
sessionStorage.clear();
for (const name of Object.keys(Cookies.get())) Cookies.remove(name);
