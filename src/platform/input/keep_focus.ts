/** For a view around buttons that leave a text field its focus when they are pressed. On phones they do so anyway. */
export const keepFocus: object = {};
