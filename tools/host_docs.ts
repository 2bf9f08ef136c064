// Writes docs/host.md from the tables that pages, host and stand-in phone are held to.
import {
  type Field,
  HOST_COMMANDS,
  HOST_EVENTS,
  HOST_MESSAGES,
  type Message,
} from '../src/bridge/host_contract';

/**
 * A question mark at the end of a type's name marks a value that can be absent: string? reads as
 * "string, may be missing".
 */
const type = ([name]: Field) =>
  name.endsWith('?') ? `${name.slice(0, -1)}, may be missing` : name;

/**
 * Gives one line per field, with the meaning after the type if there is one: itemId (string: the
 * item to show). A message without parameters falls back to an empty record, and its cell stays
 * empty.
 */
const fields = (given: Record<string, Field> = {}) =>
  Object.entries(given).map(([name, field]) => {
    const [, meaning] = field;
    return `\`${name}\` (${type(field)}${meaning ? `: ${meaning}` : ''})`;
  });

/**
 * Texts in the contract start small and carry no full stop, since both are put right here: "the
 * page is ready" becomes "The page is ready." An empty text stays empty instead of turning into a
 * lone full stop.
 */
const sentence = (text: string) => (text ? `${text[0]?.toUpperCase()}${text.slice(1)}.` : '');

/**
 * A row of a Markdown table has to stay on one line, so the lines within a cell are parted by a
 * tag. Empty ones are dropped first.
 */
const cell = (lines: string[]) => lines.filter(Boolean).join('<br>');

/**
 * Headings, the dashes below them and the entries all pass through here, and within a table they
 * need the same number of cells.
 */
const row = (cells: string[]) => `| ${cells.join(' | ')} |`;

/**
 * Rows follow the order of the contract, so moving a message there changes the document too. An
 * action without an answer gets an empty cell, and one with hasPlace gets a note after its
 * sentence.
 */
function messageTable(messages: Record<string, Message>): string {
  return [
    row(['Action', 'Sent', 'Parameters', 'Answer']),
    row(['---', '---', '---', '---']),
    ...Object.entries(messages).map(([action, { when, parameters, answer = '', hasPlace }]) =>
      row([
        `"${action}"`,
        sentence(when) + (hasPlace ? ' *With its place.*' : ''),
        cell(fields(parameters)),
        sentence(answer),
      ]),
    ),
  ].join('\n');
}

function commandTable(): string {
  return [
    row(['Function', 'Called when', 'Values']),
    row(['---', '---', '---']),
    ...Object.entries(HOST_COMMANDS).map(([name, command]) => {
      // Only the value "both" goes without a note; a command for any other page is marked as the
      // creative tool's.
      const pages = command.page === 'both' ? '' : ' *Creative tool only.*';
      // Not every command declares values, so the key is looked for before it is read.
      const values = 'values' in command ? fields(command.values) : [];
      return row([`\`${name}\``, sentence(command.when) + pages, cell(values)]);
    }),
  ].join('\n');
}

/**
 * Built like the other tables, but from what the host announces: an event's fields fill the last
 * cell.
 */
function eventTable(): string {
  return [
    row(['Channel', 'Announced when', 'Event']),
    row(['---', '---', '---']),
    ...Object.entries(HOST_EVENTS).map(([channel, { when, event }]) =>
      row([`"${channel}"`, sentence(when), cell(fields(event))]),
    ),
  ].join('\n');
}

/**
 * The viewer and the tool have sections of their own, and whatever else the contract holds counts
 * as a messaging namespace. A new namespace therefore gets its heading and table without a change
 * here, while another page like the viewer would have to be taken out by name. The test compares
 * the result with the file as a whole, so blank lines and the final line break count as well.
 */
export function hostDocs(): string {
  const { viewer, 'drawing canvas': tool, ...namespaces } = HOST_MESSAGES;
  return `<!-- Written from src/bridge/host_contract.ts: change that, then run \`npx vitest run tools/host_docs.test.ts -u\`. -->

# What pages and host say to each other

A page is loaded into a web view whose host objects are in place before its script runs. It sends **messages**, each an action with parameters and an id, and the host answers under that id, at once or minutes later. The host also calls the page by itself.

A page belongs to whoever was signed in when it was loaded: load it anew for the next person. At a file address it needs the web view's \`allowFileAccessFromFileURLs\`.

\`stand_in/phone\` plays such a host. It refuses a message that isn't listed here.

## A message

\`{action, messageId, parameters}\`, as JSON text. Where the tables say *with its place*, the box of the pressed control goes along as \`x\`, \`y\`, \`width\` and \`height\` in pixels of the page, so that the host can show its menu there.

The viewer and the tool send null where an action has no parameters, messaging sends an empty record. On iOS, and for a page that embeds this one, the message is an object and not a text: \`src/bridge/host_channel.ts\` and \`native_bridge.ts\` name those ways.

## The one-up viewer

Android's host has an object \`androidBridge\` with the method \`processMobile1upMessage(text)\`. It answers with \`nativeBridge.respond(messageId, result)\`.

${messageTable(viewer)}

## The creative tool

As the viewer, but by the method \`processDrawingCanvasMessage(text)\`.

${messageTable(tool)}

## What the host calls in both

On the page's global \`nativeBridge\`:

${commandTable()}

## Messaging

The actions are grouped by namespace, and Android's host has an object for each: \`androidBridge_auth.postMessage(text)\`, for example. It answers with \`nativeBridgeMessageHandler.respond(messageId, result)\`. A result whose \`kind\` is "error" is a failure, whose \`name\` and \`message\` are shown to the user.

If the page had to be loaded anew while the host's tool made an attachment, the address hands it over: \`/c/CONVERSATION?itemId=ID\`.

${Object.entries(namespaces)
  .map(([namespace, messages]) => `### ${namespace}\n\n${messageTable(messages)}`)
  .join('\n\n')}

### What the host announces

With \`nativeBridgeMessageHandler.broadcast(channel, event)\`:

${eventTable()}
`;
}
