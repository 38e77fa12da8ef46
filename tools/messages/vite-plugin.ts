/*
 * Connects the message compiler to Vite: imports of virtual modules are resolved to marked ids,
 * and load compiles their code from the JSON files at that moment. The type declarations are
 * written when a build starts and again when a message file changes.
 */
import type { Plugin } from 'vite';
import { compileCatalog, compilePlainTexts } from './compile.ts';
import { keysFile, languages, messageFolder, readKeys, readTexts } from './sources.ts';
import { writeMessageTypes } from './write-types.ts';

/** Gives the modules "virtual:messages/<language>" and "virtual:spanish-texts", made of the files in src/l10n. */
export function messages(): Plugin {
  return {
    name: 'messages',
    buildStart: writeMessageTypes,
    resolveId(id) {
      // The leading null character is the convention that keeps other plugins from treating the id
      // as a file.
      return id.startsWith('virtual:messages/') || id === 'virtual:spanish-texts'
        ? `\0${id}`
        : null;
    },
    load(id) {
      if (id === '\0virtual:spanish-texts')
        return compilePlainTexts(readKeys(), readTexts('es'), readTexts('en'));
      const language = languages.find((candidate) => id === `\0virtual:messages/${candidate}`);
      if (language === undefined) return null;
      return compileCatalog(language, readKeys(), readTexts(language), readTexts('en'));
    },
    hotUpdate({ file, modules }) {
      if (file !== keysFile && !file.startsWith(messageFolder)) return modules;
      writeMessageTypes();
      // The JSON files are read directly and not imported, so Vite can't tell which modules depend
      // on them. All loaded text modules are therefore named as changed.
      return [...this.environment.moduleGraph.idToModuleMap.values()].filter(
        ({ id }) => id?.startsWith('\0virtual:messages/') || id === '\0virtual:spanish-texts',
      );
    },
  };
}
