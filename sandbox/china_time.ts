export const MINUTE = 60_000;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;
const OFFSET = 8 * HOUR;

/** "yyyy-MM-dd HH:mm" on the servers' clocks. */
export const timeText = (time: number) =>
  new Date(time + OFFSET).toISOString().slice(0, 16).replace('T', ' ');

export const dayText = (time: number) => timeText(time).slice(0, 10);

export const startOfDay = (time: number) => time - ((time + OFFSET) % DAY);
