/** Props for a view around buttons: pressing one does not take the focus from a text field. Only browsers need them. */
export const keepFocus: object = {};
