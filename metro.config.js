const { getDefaultConfig } = require('expo/metro-config');

const config = getDefaultConfig(__dirname);
const { getTransformOptions } = config.transformer;

// A module runs when it is first used, not when the application starts.
config.transformer.getTransformOptions = async (...build) => {
  const { transform } = await getTransformOptions(...build);
  return { transform: { ...transform, inlineRequires: true } };
};

module.exports = config;
