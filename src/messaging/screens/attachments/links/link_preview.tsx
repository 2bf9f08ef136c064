/*
 * Draws one web address of a message as a card with picture, title and description. An effect asks
 * the link store for a lookup, and the card reads the result back under the address as written, so
 * that cards with the same text share one entry. A lookup that ends in null leaves nothing on
 * screen.
 */
import Card from '@mui/material/Card';
import Typography from '@mui/material/Typography';
import { useEffect } from 'react';
import { textOf } from '../../../../basics/outside_values';
import { openWebLink } from '../../../../links/open_web_link';
import { CoreCardActionArea } from '../../../../web_kit/controls/core_card_action_area';
import { BAD_WORDS_URL_STATUS } from '../../../../web_kit/link_status';
import { useLinkDetails } from './message_links';

interface LinkPreviewProps {
  /** What opens. */
  link: string;
  /** The address as it is written. */
  text: string;
}

/** The card of a web address. Nothing shows until its lookup has ended. */
export function LinkPreview({ link, text }: LinkPreviewProps) {
  const [details, { loadLink }] = useLinkDetails(text);
  useEffect(() => {
    // The request goes out for `link`, but its result is kept under `text`. A run for a text that
    // is loading or already has details returns without a request.
    if (link) loadLink(link, text);
  }, [loadLink, link, text]);
  if (!details) return null;

  const [title, description] = [details.title, details.description].map(textOf);
  // A refused address still gets its card, but the disabled area keeps a click from opening it.
  const isRefused = details.url_status === BAD_WORDS_URL_STATUS;
  return (
    <Card variant="outlined" sx={CARD}>
      <CoreCardActionArea
        role="link"
        data-testid=":linkPreview"
        aria-label={title || text}
        disabled={isRefused}
        onClick={() => openWebLink(link)}
      >
        <img
          alt=""
          title={title}
          src={textOf(details.image_url) || details.encoded_image}
          referrerPolicy="no-referrer"
          style={PICTURE}
        />
        {(title || description) && (
          <div style={{ padding: '8px 12px' }}>
            <Typography noWrap>{title}</Typography>
            <Typography noWrap variant="body2" color="textSecondary">
              {description}
            </Typography>
          </div>
        )}
      </CoreCardActionArea>
    </Card>
  );
}

const CARD = { width: 300, maxWidth: '100%' };
const PICTURE = { display: 'block', width: '100%', height: 150, objectFit: 'contain' } as const;
