/** Short texts in the phone's keychain. On iOS they stay when the app is deleted. */
export interface SecretStore {
  read(key: string): Promise<string | null>;
  write(key: string, text: string): Promise<void>;
}
