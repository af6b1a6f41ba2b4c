export interface GeneratedKey {
  /** Base64 of the key's SubjectPublicKeyInfo. */
  publicKey: string;
  keyAlias: string;
  isHardwareBacked: boolean;
}

/**
 * Key pairs that only this install can sign with: the private key can't be read, copied or backed
 * up. All are ECDSA keys on the curve P-256.
 */
export interface DeviceKeys {
  keyExists(alias: string): Promise<boolean>;
  isSecureElementAvailable(): Promise<boolean>;
  /** Replaces a pair that the alias already has. */
  generateKeyPair(alias: string): Promise<GeneratedKey>;
  /** Returns the Base64 of the DER signature over the SHA-256 digest of the text in UTF-8. */
  sign(text: string, alias: string): Promise<{ signature: string }>;
  deleteKey(alias: string): Promise<boolean>;
}
