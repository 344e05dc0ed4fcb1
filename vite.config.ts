import path from 'node:path';
import { transformAsync } from '@babel/core';
import { defineConfig, type Plugin } from 'vite';

const here = import.meta.dirname;

const reactCompiler: Plugin = {
  name: 'react-compiler',
  enforce: 'pre',
  async transform(code, id) {
    if (!id.startsWith(path.join(here, 'src')) || !/\.tsx?$/.test(id) || !/\buse[A-Z]/.test(code)) return;
    const result = await transformAsync(code, {
      filename: id,
      configFile: false,
      babelrc: false,
      sourceMaps: true,
      parserOpts: { plugins: id.endsWith('x') ? ['typescript', 'jsx'] : ['typescript'] },
      plugins: ['babel-plugin-react-compiler'],
    });
    return result?.code ? { code: result.code, map: result.map } : undefined;
  },
};

/**
 * What libraries would bring into the start-up though nothing here draws it: animated lists with every kind of
 * list, and the navigation's own header, in whose place `MainStack` and `BottomTabs` give `src/navigation/Header`.
 */
const neverDrawn: Plugin = {
  name: 'never-drawn',
  enforce: 'pre',
  resolveId: (source) =>
    /\/Animated(Flat|Section)List$|\/Header\/Header(BackButton)?\.js$/.test(source)
      ? '\0never-drawn'
      : undefined,
  load: (id) =>
    id === '\0never-drawn'
      ? 'export default undefined; export const Header = undefined, HeaderBackButton = undefined'
      : undefined,
};

/** Draws the rows of a long list in their order, in which the Tab key then reaches them. */
const rowsInOrder: Plugin = {
  name: 'rows-in-order',
  transform(code, id) {
    if (!/flash-list\/dist\/recyclerview\/ViewHolderCollection\.js$/.test(id)) return;
    const rows = 'Array.from(renderStack.entries(), ';
    if (!code.includes(rows)) throw new Error('The lists draw their rows in another way now.');
    return code.replace(rows, 'Array.from([...renderStack].sort((a, b) => a[1].index - b[1].index), ');
  },
};

export default defineConfig(({ mode }) => ({
  plugins: [reactCompiler, neverDrawn, rowsInOrder],
  define: {
    __DEV__: JSON.stringify(mode === 'development'),
    global: 'globalThis',
    'process.env.EXPO_OS': '"web"',
    'process.env.NODE_ENV': JSON.stringify(mode),
    'process.env': JSON.stringify(
      Object.fromEntries(Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'))),
    ),
  },
  resolve: {
    alias: [
      { find: /^react-native$/, replacement: 'react-native-web' },
      { find: /^@\//, replacement: `${path.join(here, 'src')}/` },
    ],
    extensions: ['.web.tsx', '.web.ts', '.web.js', '.mjs', '.js', '.ts', '.tsx', '.json'],
  },
  esbuild: { jsx: 'automatic' },
  build: {
    outDir: 'dist/web',
    target: 'es2020',
    chunkSizeWarningLimit: 800,
    rollupOptions: {
      onwarn: (warning, report) => warning.code !== 'MODULE_LEVEL_DIRECTIVE' && report(warning),
      // A module of ours that nobody uses is left out, so an index file brings only what is taken from it.
      treeshake: { moduleSideEffects: (id) => !id.startsWith(path.join(here, 'src')) },
      // Tiny files are joined; larger ones would bring screens code that they don't use.
      output: { experimentalMinChunkSize: 1_000 },
    },
  },
}));
