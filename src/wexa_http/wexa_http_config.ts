import { HttpClient } from './http_client';

/** What all requests share. The app puts its own client here when it starts. */
export class WexaHttpConfig {
  static client = new HttpClient({
    timeouts: { connectTimeout: 30_000, sendTimeout: 30_000, receiveTimeout: 30_000 },
    contentType: 'application/x-www-form-urlencoded',
  });
  /** Whether each step of each request is written to the debug console. */
  static isLogging = true;
}
