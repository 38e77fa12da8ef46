import { decodeBase64, encodeBase64 } from '../core/base64';
import { provider } from '../core/state/provider';
import {
  MissingHandlerError,
  noChannels,
  PlatformError,
  type Channels,
  type ChannelValue,
} from './channels';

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

export const filesProvider = provider('files', () => noFiles, { keepAlive: true });

/** Stands where there are none; every call says so. */
export const noFiles: Files = createFiles(noChannels);

/** Through our own native layer: the panel shares these files, and the installer opens them by their paths. */
export function createFiles(channels: Channels): Files {
  const ask = async (method: string, argument?: ChannelValue): Promise<ChannelValue> => {
    try {
      return await channels.invoke('quorvel/files', method, argument);
    } catch (error) {
      throw toFileError(error);
    }
  };
  const askForText = async (method: string, argument?: ChannelValue): Promise<string> => {
    const answer = await ask(method, argument);
    if (typeof answer !== 'string') throw new FileError('failed', `No text from ${method}`);
    return answer;
  };
  return {
    supportFolder: () => askForText('supportFolder'),
    temporaryFolder: () => askForText('temporaryFolder'),
    makeFolder: async (path) => {
      await ask('makeFolder', { path });
    },
    list: async (path) => {
      const names = await ask('list', { path });
      return Array.isArray(names) ? names.filter((name) => typeof name === 'string') : [];
    },
    length: async (path) => {
      const length = await ask('length', { path });
      return typeof length === 'number' ? length : undefined;
    },
    read: async (path, range) => decodeBase64(await askForText('read', { path, ...range })),
    write: async (path, bytes) => {
      await ask('write', { path, data: encodeBase64(bytes) });
    },
    append: async (path, bytes) => {
      await ask('append', { path, data: encodeBase64(bytes) });
    },
    move: async (from, to) => {
      await ask('move', { from, to });
    },
    remove: async (path) => {
      await ask('remove', { path });
    },
    sha256: (path) => askForText('sha256', { path }),
  };
}

function toFileError(error: unknown): unknown {
  if (error instanceof MissingHandlerError) return new FileError('unavailable', 'No file storage');
  if (!(error instanceof PlatformError)) return error;
  return new FileError(error.code === 'missing' ? 'missing' : 'failed', error.message);
}
