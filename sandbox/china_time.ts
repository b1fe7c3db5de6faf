import { now } from './clock';

export const MINUTE = 60_000;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;
const OFFSET = 8 * HOUR;

/** "yyyy-MM-dd HH:mm" in the servers' time zone, UTC+8. */
export const timeText = (time: number) =>
  new Date(time + OFFSET).toISOString().slice(0, 16).replace('T', ' ');

export const dayText = (time: number) => timeText(time).slice(0, 10);

export const startOfDay = (time: number) => time - ((time + OFFSET) % DAY);

/**
 * Moves a past time of the seed data to an hour at which people are awake: on past days to between 8:00 and 21:00,
 * and from the last night to the evening before it. The order of several times stays the same.
 */
export function atDaytime(time: number) {
  const day = startOfDay(time);
  const sinceMidnight = time - day;
  if (day < startOfDay(now())) return day + 8 * HOUR + Math.round((sinceMidnight * 13) / 24);
  return sinceMidnight < 8 * HOUR ? day - 3 * HOUR + Math.round(sinceMidnight / 4) : time;
}
