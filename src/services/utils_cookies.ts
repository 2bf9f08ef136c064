import Cookies from 'js-cookie';

function withoutSurroundingQuotes(text: string): string {
  return text.length > 1 && text.startsWith('"') && text.endsWith('"') ? text.slice(1, -1) : text;
}

/** The page's cookies. The servers write some values in double quotes, which readers never see. */
export const cookies = Cookies.withConverter<string>({
  read: (stored) => withoutSurroundingQuotes(decodeURIComponent(stored)),
});
