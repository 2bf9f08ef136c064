/*
 * Gathers the prop checks of the library: those of prop-types, a few for styles and labels, and
 * one for test ids. A check returns an Error or null and throws nothing; components hand their
 * checks to a helper that has prop-types run them.
 */
import PropTypes, { type ValidationMap } from 'prop-types';

/** Selector words of the test tools' page-query language, which no element can be found by. */
const invalidIDs = [
  ':animated',
  ':button',
  ':checkbox',
  ':checked',
  ':disabled',
  ':empty',
  ':enabled',
  ':even',
  ':file',
  ':first-child',
  ':first-of-type',
  ':first',
  ':focus',
  ':header',
  ':hidden',
  ':image',
  ':last-child',
  ':last-of-type',
  ':last',
  ':odd',
  ':only-child',
  ':only-of-type',
  ':parent',
  ':password',
  ':radio',
  ':reset',
  ':root',
  ':selected',
  ':submit',
  ':target',
  ':text',
  ':visible',
];

const HINT =
  'Interactive components must have a string testID prop, beginning with a ":", like ":pen-button".';

type Properties = Record<string, unknown>;

/**
 * Takes the strictness first and gives back a check with the signature of prop-types, so that one
 * body serves both the optional and the required form.
 */
const checkTestID =
  (isRequired: boolean) =>
  (props: Properties, propName: string, componentName: string): Error | null => {
    const testID = props[propName];
    const place = `testID (prop \`${propName}\`) supplied to \`${componentName}\``;
    // Null counts as missing, like undefined. Neither is a fault where the id is optional.
    if (testID === null || testID === undefined) {
      return isRequired ? new Error(`No ${place}. \n${HINT}`) : null;
    }
    // The pattern finds what is wrong: a single character, or a longer text that starts with
    // something other than a colon. So ":" and "pen-button" are refused, and ":a" gets through.
    if (typeof testID !== 'string' || /^(.|[^:].+)$/s.test(testID)) {
      return new Error(
        `Invalid ${place}: type ${typeof testID}: ${JSON.stringify(testID)}\n${HINT}`,
      );
    }
    // Only the whole id is compared: ":first" is refused, ":first-page" is not.
    if (invalidIDs.includes(testID)) {
      return new Error(
        `Reserved ${place}: The testID selector "${testID}" is reserved, because it is a selector word of the page-query language of the test tools. Please use a different, more descriptive testID.`,
      );
    }
    return null;
  };

function makeChecks() {
  // False is let through so that a style can be written as `condition && style`.
  const style = PropTypes.oneOfType([
    PropTypes.object,
    PropTypes.array,
    PropTypes.oneOf([false, ''] as const),
  ]);
  // The library's own checks stand after the spread, so they win over any of the same name.
  // `testID` can be used by itself as the optional check, and carries `isRequired` as the checks
  // of prop-types do.
  return {
    ...PropTypes,
    style,
    textStyle: style,
    accessibilityLabel: PropTypes.string,
    testID: Object.assign(checkTestID(false), { isRequired: checkTestID(true), invalidIDs }),
  };
}

/** Marked so that the shipped pages, which check nothing, carry none of it. */
export const LibraryPropTypes = /* @__PURE__ */ makeChecks();

/** React runs no prop type checks. Components call this, in development builds only. */
export function checkProps<Props extends object>(
  componentName: string,
  props: Props,
  checks: ValidationMap<Partial<Props>>,
): void {
  // Logs the errors that checks return, and the same message only once.
  PropTypes.checkPropTypes(checks, props, 'prop', componentName);
}
