const COLORS = ['#E8EAED', '#EDE8EA', '#E8EBEA', '#F0EEEB'];

/** What stands in the place of a picture that is still on its way: a light grey, now and then another one. */
export const holderColor = (id: number | null | undefined) => COLORS[(id ?? 0) % COLORS.length];
