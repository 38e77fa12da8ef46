/** Few enough that they fit into the parameters of one call. */
const BYTES_AT_ONCE = 0x8000;

/** Bytes cross to the native layer as base64, since its messages are texts. */
export function encodeBase64(bytes: Uint8Array): string {
  const pieces: string[] = [];
  for (let start = 0; start < bytes.length; start += BYTES_AT_ONCE)
    pieces.push(String.fromCharCode(...bytes.subarray(start, start + BYTES_AT_ONCE)));
  return btoa(pieces.join(''));
}

/** For addresses and tokens, in which "+", "/" and "=" have another meaning. */
export function encodeBase64Url(bytes: Uint8Array): string {
  return encodeBase64(bytes).replaceAll('+', '-').replaceAll('/', '_').replaceAll('=', '');
}

export function decodeBase64(text: string): Uint8Array<ArrayBuffer> {
  const characters = atob(text);
  const bytes = new Uint8Array(characters.length);
  for (let index = 0; index < bytes.length; index++) bytes[index] = characters.charCodeAt(index);
  return bytes;
}
