/** The status of an address that was judged inappropriate. It is neither opened nor made a link. */
export const BAD_WORDS_URL_STATUS = 'bad_words_url';
