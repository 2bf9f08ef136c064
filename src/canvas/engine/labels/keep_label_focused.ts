/** Attributes of a control that may take the focus without ending the editing of a label. */
export const KEEP_LABEL_FOCUSED = { 'data-label-keep-focused': true };
