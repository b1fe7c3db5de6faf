const COLORS = ['#E8EAED', '#EDE8EA', '#E8EBEA', '#F0EEEB'];

/** The placeholder for a picture that is loading: a light grey that varies with the id. */
export const holderColor = (id: number | null | undefined) => COLORS[(id ?? 0) % COLORS.length];
