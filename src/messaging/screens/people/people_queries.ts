/*
 * Holds the query texts for finding people and for loading their parents or details. The search is
 * one fixed query with a variable, while the other two are assembled for a list of ids, with one
 * `person` field for each.
 */
import { gql } from '@apollo/client';
import {
  BasicClassFieldsFragment,
  BasicOrgFieldsFragment,
  BasicPersonFieldsFragment,
} from '../../core/graphql/fragments';
import { buildBatchQuery } from './batch_query';

export const peopleSearchQuery = gql`
  query peopleSearch($searchText: String!) {
    peopleSearch(input: { searchText: $searchText }) {
      __typename
      ... on Error { debugMessage }
      ... on PeopleSearchPayload {
        peopleConnection {
          pageInfo { startCursor }
          people { ...BasicPersonFieldsFragment canMessageUser }
        }
      }
    }
  }
  ${BasicPersonFieldsFragment}
`;

/**
 * The id goes into the text as it is, without quotes, so it has to arrive as a finished GraphQL
 * literal.
 */
const personField = (selection: string) => (idLiteral: string) =>
  `
  person(input: { personId: ${idLiteral} }) {
    __typename
    ... on Error { debugMessage }
    ... on PersonPayload { person { ${selection} } }
  }`;

const PARENTS = 'parents { ...BasicPersonFieldsFragment canMessageUser }';

/**
 * Asks for ids and records side by side: the relationship titles test the ids and take the names
 * from the records.
 */
const DETAILS = `
  ...BasicPersonFieldsFragment
  canBlockUser
  attendsIds
  attends { ...BasicClassFieldsFragment org }
  teachesIds
  teaches { ...BasicClassFieldsFragment org studentIds }
  children { ...BasicPersonFieldsFragment attends { ...BasicClassFieldsFragment org } }
  childrenAttendsIds
  orgAdminOrgs { ...BasicOrgFieldsFragment }
  orgAdminOrgIds
  orgFamilyOrgs { ...BasicOrgFieldsFragment }
  orgFamilyOrgIds
  orgTeachesOrgs { ...BasicOrgFieldsFragment }
  orgTeachesOrgIds
  studentActiveOrgs { ...BasicOrgFieldsFragment }
  studentActiveOrgIds`;

export const buildParentsQuery = (personIds: string[]) =>
  buildBatchQuery(personIds, personField(PARENTS), [BasicPersonFieldsFragment]);

/**
 * Each fragment that DETAILS spreads must be listed here, as GraphQL rejects a query with an
 * undefined fragment.
 */
export const buildPersonDetailsQuery = (personIds: string[]) =>
  buildBatchQuery(personIds, personField(DETAILS), [
    BasicPersonFieldsFragment,
    BasicClassFieldsFragment,
    BasicOrgFieldsFragment,
  ]);
