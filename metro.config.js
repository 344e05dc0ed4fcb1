const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);
const { getTransformOptions } = config.transformer;

// A module runs when it is first used, not when the application starts.
config.transformer.getTransformOptions = async (...build) => {
  const { transform } = await getTransformOptions(...build);
  return { transform: { ...transform, inlineRequires: true } };
};

// Settings such as the portal's address are built in, so a file that was built with others can't be taken again.
const settings = Object.entries(process.env).filter(([name]) => name.startsWith('EXPO_PUBLIC_'));
config.cacheVersion = JSON.stringify([config.cacheVersion, settings.sort()]);

module.exports = config;
