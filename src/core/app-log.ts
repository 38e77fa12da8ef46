type LogSink = (line: string) => void;

let sink: LogSink = (line) => console.log(line);

/** One line for whoever develops the app. What users do never leaves their phone this way. */
export function appLog(line: string): void {
  sink(line);
}

/** The app's start replaces the sink by one that discards everything. */
export function replaceLogSink(next: LogSink): void {
  sink = next;
}

/** Never the message: it may hold what the user wrote. */
export function logTaggedError(tag: string, error: unknown): void {
  appLog(`[${tag}] ${errorTypeName(error)}`);
}

export function errorTypeName(error: unknown): string {
  if (error instanceof Error) return error.name;
  return error === null ? 'null' : typeof error;
}
