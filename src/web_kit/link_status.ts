/** Of a web address that was judged inappropriate. It is neither opened nor shown as a link. */
export const BAD_WORDS_URL_STATUS = 'bad_words_url';
