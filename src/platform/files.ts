import { provider } from '../core/state/provider';

/** The app's own folders on the phone. Paths are absolute; a missing file is a FileError with the code 'missing'. */
export interface Files {
  supportFolder(): Promise<string>;
  temporaryFolder(): Promise<string>;
  makeFolder(path: string): Promise<void>;
  /** The names of the files in a folder; none when it does not exist. */
  list(folder: string): Promise<readonly string[]>;
  /** In bytes; undefined when the file does not exist. */
  length(path: string): Promise<number | undefined>;
  read(
    path: string,
    range?: { readonly start: number; readonly length: number },
  ): Promise<Uint8Array<ArrayBuffer>>;
  /** Replaces the file, flushed to the disk when it resolves. */
  write(path: string, bytes: Uint8Array<ArrayBuffer>): Promise<void>;
  append(path: string, bytes: Uint8Array<ArrayBuffer>): Promise<void>;
  /** Replaces an existing file. */
  move(from: string, to: string): Promise<void>;
  /** Does nothing when the file does not exist. */
  remove(path: string): Promise<void>;
  /** 64 lower-case hex digits, worked out by the phone, since a package is too big for the page's memory. */
  sha256(path: string): Promise<string>;
}

export class FileError extends Error {
  override readonly name = 'FileError';
  readonly code: 'missing' | 'unavailable' | 'failed';

  constructor(code: FileError['code'], message: string) {
    super(message);
    this.code = code;
  }
}

const refuse = (): Promise<never> =>
  Promise.reject(new FileError('unavailable', 'No file storage'));

export const noFiles: Files = {
  supportFolder: refuse,
  temporaryFolder: refuse,
  makeFolder: refuse,
  list: refuse,
  length: refuse,
  read: refuse,
  write: refuse,
  append: refuse,
  move: refuse,
  remove: refuse,
  sha256: refuse,
};

export const filesProvider = provider('files', (): Files => noFiles, { keepAlive: true });
