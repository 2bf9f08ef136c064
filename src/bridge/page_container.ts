/** Makes the element that fills an Android page and takes everything that the page shows. */
export function addPageContainer(className: string): HTMLElement {
  const style = document.createElement('style');
  style.textContent = `
    html, body, .${className} { width: 100%; height: 100%; }
    .${className} { display: flex; }
  `;
  const container = document.createElement('div');
  container.className = className;
  document.body.append(style, container);
  return container;
}
