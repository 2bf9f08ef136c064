/*
 * Turns a lesson's node tree into React elements by recursion: `RichText` makes one element for
 * each child node and then picks the wrapper by node type. Texts, rules and embedded assets return
 * early, a link with a usable address becomes an anchor, and the rest goes through the block
 * table, where a miss gives a bare fragment.
 */
import Link from '@mui/material/Link';
import { createElement, Fragment, type ReactNode } from 'react';
import { webAddressOf } from '../../basics/web_address';
import type { RichTextNode } from './lesson_service';

const BLOCK_TAGS = new Map([
  ['paragraph', 'p'],
  ...[1, 2, 3, 4, 5, 6].map((level) => [`heading-${level}`, `h${level}`] as const),
  ['ordered-list', 'ol'],
  ['unordered-list', 'ul'],
  ['list-item', 'li'],
  ['blockquote', 'blockquote'],
]);

const MARK_TAGS = new Map([
  ['bold', 'b'],
  ['italic', 'i'],
  ['underline', 'u'],
  ['code', 'code'],
]);

/** Renders a document of the lesson service. A node of an unknown kind is rendered as its children. */
export function RichText({ node }: { node: RichTextNode }): ReactNode {
  const { nodeType, data, content } = node;
  // biome-ignore lint/suspicious/noArrayIndexKey: nodes have nothing but their place
  const children = content?.map((child, index) => <RichText key={index} node={child} />);

  if (nodeType === 'text') return markedText(node);
  if (nodeType === 'hr') return <hr />;
  if (nodeType === 'embedded-asset-block') return embeddedPicture(node);
  // A link for which `webAddressOf` gives nothing falls through to the fragment below, so its text
  // stays readable.
  const address = nodeType === 'hyperlink' && webAddressOf(data?.uri);
  if (address) {
    return (
      <Link href={address} target="_blank" rel="noopener noreferrer" data-testid=":lessonLink">
        {children}
      </Link>
    );
  }
  return createElement(BLOCK_TAGS.get(nodeType) ?? Fragment, null, children);
}

function markedText({ value, marks }: RichTextNode): ReactNode {
  // Each mark wraps the result so far: bold and then italic give an `i` around a `b`. Without
  // marks the plain value comes back.
  return (marks ?? []).reduce<ReactNode>(
    (text, { type }) => createElement(MARK_TAGS.get(type) ?? Fragment, null, text),
    value,
  );
}

function embeddedPicture(node: RichTextNode): ReactNode {
  const { title, file } = node.data?.target?.fields ?? {};
  if (file?.contentType?.startsWith('image')) {
    return <img alt={title ?? ''} src={file.url} style={{ maxWidth: '100%' }} />;
  }
  console.error('An embedded asset that is no picture is left out:', node);
  return null;
}
