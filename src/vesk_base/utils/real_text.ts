/** A real number as the servers write it: always with a point, so 89 is "89.0". */
export const realText = (value: number) => (Number.isInteger(value) ? value.toFixed(1) : String(value));
