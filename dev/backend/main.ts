/*
 * Starts the backend on the port in PORT, or on 54321, and lists the accounts that have an email.
 */
import { accounts } from '../data/accounts.ts';
import { startBackend } from './server.ts';

const { url } = await startBackend({ port: Number(process.env['PORT'] ?? 54321), isAlive: true });
console.log(`Backend on ${url}. Sign in as one of these:`);
for (const { email, password, note } of accounts)
  if (email !== undefined) console.log(`  ${email}  ${password}  (${note})`);
