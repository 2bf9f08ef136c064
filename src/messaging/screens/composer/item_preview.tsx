/*
 * Draws an item as a small card in the ratio 4 to 3: a text item as a piece of lined paper, others
 * as an image, and a missing one as a skeleton. The card becomes a button only when it is given
 * something to do.
 */
import Card from '@mui/material/Card';
import Skeleton from '@mui/material/Skeleton';
import { useTranslation } from '../../../services/texts/i18n';
import {
  CoreButtonBase,
  type CoreButtonBaseProps,
} from '../../../web_kit/controls/core_button_base';
import { resizableImageUrl } from '../../../web_kit/resizable_image_url';
import type { Item } from '../../core/records';
import { LinedPaperNote } from './lined_paper_note';

const ASPECT = 3 / 4;
const SMALLEST_REQUESTED_WIDTH = 320;

interface ItemPreviewProps extends CoreButtonBaseProps {
  /** Without it a placeholder shows. */
  item?: Item;
  width: number;
}

/** A small card of an item. With `onClick` it is a button, which takes the other props. */
export function ItemPreview({ item, width, ...button }: ItemPreviewProps) {
  const card = (
    <Card
      variant="outlined"
      sx={{ flex: 'none', '&:hover': button.onClick ? { borderColor: 'grey.400' } : null }}
    >
      <div style={{ width, height: width * ASPECT }}>
        {item ? (
          <Miniature item={item} width={width} />
        ) : (
          <Skeleton variant="rectangular" height="100%" />
        )}
      </div>
    </Card>
  );
  // Without `onClick` the remaining props are dropped, test id and label included.
  return button.onClick ? <CoreButtonBase {...button}>{card}</CoreButtonBase> : card;
}

function Miniature({ item, width }: { item: Item; width: number }) {
  const { t } = useTranslation('common');
  if (item.primaryType === 'text') {
    // The note is laid out as wide as the window and cut off by the card, so that a narrow preview
    // shows the beginnings of lines instead of breaking them after a few letters.
    const style = { width: '100vw', fontSize: 12 };
    return <LinedPaperNote text={item.text ?? ''} disableLinks style={style} />;
  }
  // A preview 50 wide asks for an image of 320 by 240, one 400 wide for 400 by 300.
  const requested = Math.max(width, SMALLEST_REQUESTED_WIDTH);
  return (
    <img
      alt={t('attachment')}
      src={resizableImageUrl(requested, requested * ASPECT, item.compositeImageResizableUrl, true)}
      style={{ display: 'block', width: '100%', height: '100%', objectFit: 'cover' }}
    />
  );
}
