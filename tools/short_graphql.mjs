import { stripIgnoredCharacters } from 'graphql';

const DOCUMENT = /(?<=\bgql`)[^`]+(?=`)/g;
/** The fragments that a document interpolates stand between its definitions. */
const FRAGMENT = /(\$\{\w+\})/;

/** Takes the white space out of the GraphQL documents, which would make up a part of the page's first scripts. */
export function shortGraphql() {
  return {
    name: 'short-graphql',
    transform: {
      filter: { id: /\/src\/messaging\/.*\.tsx?$/, code: 'gql`' },
      handler: (code) => ({ code: code.replace(DOCUMENT, shorten), map: null }),
    },
  };
}

const shorten = (document) =>
  document
    .split(FRAGMENT)
    .map((part) => (FRAGMENT.test(part) ? part : stripIgnoredCharacters(part)))
    .join('');
