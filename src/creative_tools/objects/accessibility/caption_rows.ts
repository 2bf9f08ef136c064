/*
 * Keeps the list of caption tracks while it is edited and runs their uploads. Each change makes a
 * new `rows` array, and an effect reports the tracks that have a file. An upload finds its row
 * again by `localUUID`, so the language may change or rows may come and go meanwhile. After
 * unmount a ref holds the last rows, and a finished upload goes to `onLateTrack` instead.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { generateUuid } from '../../../basics/uuid';
import { Alert } from '../../../library/dialogs/alert';
import type { CaptionTrack } from '../../../media/captions/caption_tracks';
import type { uploadFileToS3 } from '../../../services/rest/upload_file_to_s3';
import { useTranslation } from '../../../services/texts/i18n';

export const mostPopularLanguageCodes = ['en', 'es', 'zh-Hans'];

/**
 * The order matters: it is the order of the language menu, and the first unused code is the one a
 * new row gets.
 */
export const captionLanguageCodes = [
  ...mostPopularLanguageCodes,
  ...'ar zh-Hant nl fr de hu it ja ko lt pl pt ro ru th tr vi'.split(' '),
];

export type UploadCaptionFile = typeof uploadFileToS3;

export type CaptionUploadState = 'NOT_UPLOADED' | 'UPLOADING' | 'UPLOADED' | 'FAILED';

/** A track while it is edited. Only `track` is ever stored, and only once it has a file. */
export interface CaptionRow {
  localUUID: string;
  uploadState: CaptionUploadState;
  track: CaptionTrack;
}

/**
 * The storage id decides, not `captionSrc`: a track with an address but no id starts as
 * NOT_UPLOADED and isn't reported.
 */
const rowOf = (track: CaptionTrack): CaptionRow => ({
  localUUID: generateUuid(),
  uploadState: track.captionSrc_S3id ? 'UPLOADED' : 'NOT_UPLOADED',
  track,
});

/** The rows of the caption editor. An upload ends in its own row as that is by then, and in no row if it was deleted. */
export function useCaptionRows(
  stored: CaptionTrack[],
  onUpdateCaptions: (tracks: CaptionTrack[]) => void,
  onLateTrack: (track: CaptionTrack) => void,
  uploadFile: UploadCaptionFile,
) {
  const { t } = useTranslation('accessibility');
  // Both states start with the same array, so the comparison in the effect holds back a report
  // until something has changed.
  const [firstRows] = useState(() => stored.map(rowOf));
  const [rows, setRows] = useState(firstRows);

  // Calls the newest callback without making it a dependency, so a new function from the owner
  // causes no extra report.
  const report = useEffectEvent(onUpdateCaptions);
  useEffect(() => {
    if (rows !== firstRows)
      report(rows.map(({ track }) => track).filter((track) => track.captionSrc_S3id));
  }, [rows, firstRows]);

  // Uploads go on after the dialog has closed.
  const rowsAtClose = useRef<CaptionRow[]>(null);
  // The cleanup also runs at each change of `rows`, but the effect then resets the ref to null.
  // Only after unmount does the value stay.
  useEffect(() => {
    rowsAtClose.current = null;
    return () => {
      rowsAtClose.current = rows;
    };
  }, [rows]);

  // Values are merged into the row as it is now, not as the caller saw it.
  const change = (
    { localUUID }: CaptionRow,
    uploadState: CaptionUploadState,
    values?: Partial<CaptionTrack>,
  ) =>
    setRows((all) =>
      all.map((row) =>
        row.localUUID === localUUID
          ? { localUUID, uploadState, track: { ...row.track, ...values } }
          : row,
      ),
    );

  return {
    rows,
    unusedCaptionLanguageCodes: captionLanguageCodes.filter((code) =>
      rows.every(({ track }) => track.languageCode !== code),
    ),
    onAdd: (languageCode: string) => setRows((all) => [...all, rowOf({ languageCode })]),
    onDelete: ({ localUUID }: CaptionRow) =>
      setRows((all) => all.filter((row) => row.localUUID !== localUUID)),
    /** After a failure the row offers the upload again. */
    onSelectLanguage: (row: CaptionRow, languageCode: string) =>
      change(row, row.uploadState === 'FAILED' ? 'NOT_UPLOADED' : row.uploadState, {
        languageCode,
      }),
    async onSelectFile(row: CaptionRow, file: File) {
      change(row, 'UPLOADING');
      const { result } = await uploadFile(file);
      const uploaded = result && { captionSrc: result.signedUrl, captionSrc_S3id: result.s3Id };
      if (!rowsAtClose.current) return change(row, uploaded ? 'UPLOADED' : 'FAILED', uploaded);
      const leftRow = rowsAtClose.current.find(({ localUUID }) => localUUID === row.localUUID);
      if (!leftRow) return;
      // If the row went from 'en' to 'es' during the upload, the track is reported as 'es'.
      if (uploaded) onLateTrack({ ...leftRow.track, ...uploaded });
      else void Alert.ok(t('captionUploadFailedStatusText'), file.name);
    },
  };
}
