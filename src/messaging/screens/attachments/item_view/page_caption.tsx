/*
 * Draws a page's voice and its caption, each only if the page has it. The translation itself is
 * the caller's: it says whether the translated text is shown, what the toggle reads and what a
 * press does. This component decides whether the toggle appears. If isTranslated is set but the
 * page has no translated caption, the original stays.
 */
import { Button } from '../../../../library/buttons/button';
import { Colors } from '../../../../library/style/colors';
import { StyleSheet } from '../../../../library/style/discrete';
import { Text } from '../../../../library/views/text';
import { View } from '../../../../library/views/view';
import { AudioPlayer } from '../../../../media/players/audio_player';
import type { FeedItemPageRecord, FeedItemRecord } from '../../../../one_up/page/feed_item_record';
import { LinkedText } from '../../linked_text';

/**
 * Everything is optional, and a caller that passes none of it gets captions without a toggle.
 */
export interface CaptionTranslation {
  canShowTranslateButton?: boolean;
  deviceService?: { textDifferentFromBrowser(language: string | undefined): boolean };
  isTranslated?: boolean;
  isLoadingTranslation?: boolean;
  onTranslate?(): void;
  /** What the toggle reads. */
  translateMessage?: string;
}

interface PageCaptionProps extends CaptionTranslation {
  item: FeedItemRecord;
  page: FeedItemPageRecord;
}

const styles = StyleSheet.create({
  box: { width: '100%', marginTop: 10, paddingHorizontal: 6 },
  player: { width: '100%' },
  caption: { display: 'block', fontSize: 16, paddingHorizontal: 4 },
  toggle: { alignSelf: 'flex-end', paddingHorizontal: 4 },
  toggleText: { color: Colors.primary, fontSize: 16 },
  waiting: { color: Colors.mediumDarkGray },
});

/** What is said and written below a page. */
export function PageCaption({ item, page, ...translation }: PageCaptionProps) {
  const { isTranslated, isLoadingTranslation, translateMessage = '' } = translation;
  // The toggle needs the caller's consent, a page that can be translated, permission from either
  // place on the item, and a language that deviceService finds different from the browser's. One
  // missing value hides it: toFeedItemPageRecord sets no text_can_translate, so its pages have no
  // toggle. It stands in the caption's box, so a page with only a voice has none either.
  const hasToggle =
    translation.canShowTranslateButton &&
    page.text_can_translate &&
    (item.permissions?.can_translate_text || item.text_can_translate) &&
    translation.deviceService?.textDifferentFromBrowser(page.text_lang);
  return (
    <>
      {page.audio_caption_url && (
        <View style={styles.box}>
          <AudioPlayer
            src={page.audio_caption_url}
            autoPlay={false}
            accessibilityLabel="Audio Caption"
            style={styles.player}
          />
        </View>
      )}
      {page.caption && (
        <View style={styles.box}>
          <Text testID=":page-caption" style={styles.caption}>
            <LinkedText text={(isTranslated && page.translated_caption) || page.caption} />
          </Text>
          {hasToggle && (
            <Button
              testID=":translate-caption"
              accessibilityLabel={translateMessage}
              isDisabled={isLoadingTranslation}
              style={styles.toggle}
              onPress={() => translation.onTranslate?.()}
            >
              <Text style={[styles.toggleText, isLoadingTranslation && styles.waiting]}>
                {translateMessage}
              </Text>
            </Button>
          )}
        </View>
      )}
    </>
  );
}
