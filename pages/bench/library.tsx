// Adds an exclamation mark to the title of the page.
document.title += '!';
