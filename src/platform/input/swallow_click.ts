/** On phones the end of a drag presses nothing. */
export function swallowClick() {}
