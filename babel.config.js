module.exports = (api) => {
  api.cache(true);
  return {
    presets: ['babel-preset-expo'],
    env: {
      test: {
        plugins: [
          // The bundlers compile our components by themselves; the tests run the same code.
          ['babel-plugin-react-compiler', { sources: (file) => file.startsWith(`${__dirname}/src/`) }],
          // Jest runs plain CommonJS, where a screen's `import()` must become a `require`.
          '@babel/plugin-transform-dynamic-import',
        ],
      },
    },
  };
};
