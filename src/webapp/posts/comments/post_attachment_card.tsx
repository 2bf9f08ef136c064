/*
 * Draws a small card with the first page of an attachment, either from a saved post or from upload
 * data that is still held locally, and marks it if that page is a video.
 */
import Card from '@mui/material/Card';
import Divider from '@mui/material/Divider';
import Typography from '@mui/material/Typography';
import { useTranslation } from '../../../services/texts/i18n';
import type { PostUploadData } from '../../posting/upload/post_uploader';
import { PlayMark } from '../play_mark';
import { loadedPagesOf, type PostContent } from '../post_record';

const THUMBNAIL = { width: 128, height: 72 };

interface PostAttachmentCardProps {
  /** Of a saved post, … */
  content?: PostContent;
  /** … or of one that is not saved yet. */
  uploadData?: PostUploadData;
}

/**
 * Saved content wins if both are given. Upload data without pages, or whose first page has an
 * action other than `update`, gives neither picture nor mark, and the card keeps its frame.
 */
function firstPageOf({ content, uploadData }: PostAttachmentCardProps) {
  const [saved] = loadedPagesOf(content);
  if (saved) return { picture: saved.composite_image_url, isVideo: Boolean(saved.video_id) };
  const page = uploadData?.pages[uploadData.sortedPageIds[0] ?? ''];
  if (page?.action !== 'update') return {};
  // The picture may be `null`, which `src` doesn't accept, so it becomes `undefined`.
  return { picture: page.compositeImageDataUrl ?? undefined, isVideo: Boolean(page.videoData) };
}

export function PostAttachmentCard(props: PostAttachmentCardProps) {
  const { t } = useTranslation('common');
  const { picture, isVideo } = firstPageOf(props);
  return (
    <Card data-testid=":postAttachmentCard" sx={{ paddingX: 2, paddingY: 1, bgcolor: 'grey.100' }}>
      <Typography variant="caption">{t('attachmentCardTitleGeneric')}</Typography>
      <Divider sx={{ marginBottom: 1 }} />
      <div style={{ ...THUMBNAIL, position: 'relative' }}>
        <img alt="" src={picture} style={{ ...THUMBNAIL, objectFit: 'cover' }} />
        {isVideo && <PlayMark />}
      </div>
    </Card>
  );
}
