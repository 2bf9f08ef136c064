/** Opens a page of the web in a window of its own, which gets no hold on this one. */
export function openWebLink(url: string): void {
  if (!/^https?:\/\//i.test(url)) return;
  const link = document.createElement('a');
  link.href = url;
  link.target = '_blank';
  link.rel = 'noopener noreferrer';
  link.click();
}
