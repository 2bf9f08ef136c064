import { type DocumentNode, parse, print } from 'graphql';
import { toGqlAlias } from '../../../services/graphql/gql_api';

/** The alias of the field for this id. It is a valid GraphQL name, whatever the id. */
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
