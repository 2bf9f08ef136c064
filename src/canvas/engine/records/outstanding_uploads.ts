import { isDataURL } from '../../../basics/data_urls';
import { isAndroidLocalAsset, isBlobURL } from '../../../basics/local_address';
import type { FabricData } from '../base/page_record';

const ADDRESS_KEYS = ['audioSrc', 'videoSrc', 'src'];

interface SpokenCaption {
  audio?: { audioUrl?: string | null } | null;
}

/** The addresses of a page's files that are on this device only. Objects inside groups have none. */
export function getOutstandingAssetUploads(
  { objects }: FabricData,
  captionData?: SpokenCaption | null,
): string[] {
  const addresses = objects
    .flatMap((object) => ADDRESS_KEYS.map((key) => object[key] as string | null | undefined))
    .filter((address) => isDataURL(address) || isBlobURL(address) || isAndroidLocalAsset(address));
  const spoken = captionData?.audio?.audioUrl;
  // The host uploads the recording of a caption that lies in a file of its own.
  return [...addresses, isDataURL(spoken) || isBlobURL(spoken) ? spoken : null].filter(
    (address) => typeof address === 'string',
  );
}
