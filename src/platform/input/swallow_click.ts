/** On phones a finger that has dragged something presses nothing. */
export function swallowClick() {}
