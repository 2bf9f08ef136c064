/*
 * Keeps one `PostUploader` in a ref, gives it the latest callbacks on every render, and builds a
 * new one when the content of the destination changes.
 */
import { useRef } from 'react';
import { useTranslation } from '../../../services/texts/i18n';
import { useAlert } from '../../../web_kit/alerts/use_alert';
import type { InfoMessage } from './asset_upload_controller';
import { PostUploader, type PostUploaderConfig } from './post_uploader';

/** The same uploader, with all it knows of the assets, for as long as the destination is the same. */
export function usePostUploader(
  given: Pick<PostUploaderConfig, 'destination' | 'onGetPostUploadData'>,
): PostUploader {
  const { t } = useTranslation('creativeTools');
  const { presentAlert } = useAlert();
  const kept = useRef<PostUploader>(undefined);

  function presentInfoMessageFunction({ kind, fileType }: InfoMessage) {
    if (kind !== 'unsupportedFileType') return;
    const title = fileType
      ? t('uploadUnsupportedFileTypeErrorTitle', { fileType })
      : t('uploadUnsupportedUnknownFileTypeErrorTitle');
    presentAlert({ title });
  }

  const config = { ...given, presentInfoMessageFunction };
  // Compared as text because a caller may build the destination anew on every render; compared by
  // identity, each such render would drop the uploader and what it knows. The order of the keys
  // counts.
  const keptDestination = JSON.stringify(kept.current?.config.destination);
  if (kept.current && keptDestination === JSON.stringify(config.destination)) {
    kept.current.setConfig(config);
  } else {
    kept.current = new PostUploader(config);
  }
  return kept.current;
}
