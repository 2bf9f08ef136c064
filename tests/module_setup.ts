// Module tests run in a bare page: it counts as the creative tool's unless a test marks it otherwise.
document.documentElement.dataset.page ??= 'creative_tool';
