/** Short texts in the phone's keychain; on iOS they outlive the app. */
export interface SecretStore {
  read(key: string): Promise<string | null>;
  write(key: string, text: string): Promise<void>;
}
