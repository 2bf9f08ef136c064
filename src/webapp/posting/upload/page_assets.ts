/** The files that the pages of a post refer to. The server knows them by their storage ids only. */

import { isDataURL } from '../../../basics/data_urls';
import { isBlobURL } from '../../../basics/local_address';
import type { FabricData, ObjectRecord } from '../../../canvas/engine/base/page_record';
import { PICTURE_TYPES } from '../../../canvas/engine/base/saved_keys';
import type { PageUpdate } from '../../../creative_tools/screen/saving/upload_records';
import { ClientRequestError } from '../../../services/rest/api_error';

export interface PageAsset {
  address: string;
  storageId: unknown;
}

/** Each has its id under the same name with "_S3id". */
function addressKeysOf(object: ObjectRecord): string[] {
  const mediaKeys = ['videoSrc', 'audioSrc'].filter((key) => object[key]);
  return PICTURE_TYPES.includes(object.type) ? ['src', ...mediaKeys] : mediaKeys;
}

export const isLocalAddress = (address: string) => isDataURL(address) || isBlobURL(address);

/** A page's voice caption is not among them: a post saved from the web has none. */
export function assetsOf({ fabricData, videoData }: PageUpdate): PageAsset[] {
  const ofObjects = (fabricData?.objects ?? []).flatMap((object) =>
    addressKeysOf(object).map((key) => ({
      address: object[key],
      storageId: object[`${key}_S3id`],
    })),
  );
  return [...ofObjects, { address: videoData?.videoUrl, storageId: videoData?.videoId }].filter(
    (asset): asset is PageAsset => typeof asset.address === 'string',
  );
}

/**
 * A copy of the record as it is stored. Throws rather than store a file that can't be found again.
 * In an edit, a picture that came from the server without an id goes back as it came: no retry could
 * give it one, and the pupil may be unable to delete it.
 */
export function withoutAddresses(fabricData: FabricData, isEdit: boolean): FabricData {
  const objects = fabricData.objects?.map((object) => {
    const stored = { ...object };
    for (const key of addressKeysOf(object)) {
      if (object[`${key}_S3id`]) stored[key] = null;
      else if ((key === 'src' && !isEdit) || isLocalAddress(String(object[key]))) {
        throw new ClientRequestError(new Error('Missing s3id on Fabric Image'));
      }
    }
    return stored;
  });
  return { ...fabricData, objects };
}
