import { Environment } from '../../../bridge/environment';
import { stringifyError } from '../../../bridge/error_reports';
import type { ObjectRecord } from '../../../canvas/engine/base/page_record';
import { Alert } from '../../../library/dialogs/alert';
import type { ToolScreen } from '../tool_screen';

/** The canvas has loaded a page, or can't. */
export function handleDeserialized(
  screen: ToolScreen,
  error: unknown,
  takeThumbnail?: () => void,
): void {
  if (error) {
    void failToLoad(screen, error);
    return;
  }
  screen.setState({ deserializationInProgress: false });
  takeThumbnail?.();
}

/** Work that can't be shown whole must not be saved over the stored one: the tool is left. */
export async function failToLoad(screen: ToolScreen, error: unknown): Promise<void> {
  const { logging, item } = screen.props;
  logging?.error('Error deserializing Fabric data:', {
    // As JSON, an error is an empty record.
    error: error instanceof Error ? stringifyError(error) : error,
    item_id: item?.item_id ?? null,
  });
  screen.flushAutosave();
  const advice =
    Environment.platform === Environment.WEB
      ? 'Sorry, some data is missing from this post and it cannot be edited.'
      : 'Please make sure you have the latest version of Orvane and try again.';
  try {
    await Alert.error('There was a problem loading this post', advice, error);
  } finally {
    screen.props.onExit(null, true);
  }
}

export function logFailedObject({ props, drawing }: ToolScreen, record: ObjectRecord): void {
  props.logging?.error('Deserialization Error: Error deserializing JSON Object', {
    item_id: props.item?.item_id ?? null,
    promptId: props.item?.in_response_to_prompt_id ?? null,
    assetUrl: record.src,
    objectType: record.type,
    pageId: drawing.currentPageId(),
  });
}
