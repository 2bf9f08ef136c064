import { type DocumentNode, parse, print } from 'graphql';
import { toGqlAlias } from '../../../services/graphql/gql_api';

/** Under this name the answer holds the field of an id. Whatever the id, it is a valid name. */
export function batchAliasOf(id: string): string {
  return toGqlAlias(id).replace(/^\d|\W/g, (character) => `_${character.charCodeAt(0)}_`);
}

/** One query for many ids, with an aliased field for each. `fieldOf` gets the id as a string literal. */
export function buildBatchQuery(
  ids: string[],
  fieldOf: (idLiteral: string) => string,
  fragments: DocumentNode[],
): DocumentNode {
  const fields = ids.map((id) => `${batchAliasOf(id)}: ${fieldOf(JSON.stringify(id))}`);
  return parse(`query { ${fields.join('\n')} } ${fragments.map(print).join('\n')}`, {
    noLocation: true,
  });
}
