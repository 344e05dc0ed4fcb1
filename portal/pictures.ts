const colours = ['#3b5bdb', '#0b7285', '#2b8a3e', '#9c36b5', '#c2255c', '#d9480f', '#5f3dc4', '#1864ab'];

/** The picture of a learner without a photo, in the replies that always name one. */
export const noPhoto = 'display_profie_pic.jpg';

/** Draws the picture that a file name stands for: "asha-kulkarni.svg" is AK on a colour of its own. */
export function drawPicture(folder: string, file: string) {
  const words = (file === noPhoto ? '' : file)
    .replace(/\.svg$/, '')
    .split(/[^a-zA-Z0-9]+/)
    .filter(Boolean);
  const sum = [...file].reduce((total, letter) => total + letter.charCodeAt(0), 0);
  const banner = folder.endsWith('events');
  const [width, height] = banner ? [640, 360] : [200, 200];
  const text = banner
    ? words.join(' ')
    : words
        .map((word) => word[0]?.toUpperCase())
        .join('')
        .slice(0, 3);
  const size = banner ? 44 : text.length > 2 ? 68 : 84;
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}">
<rect width="100%" height="100%" fill="${colours[sum % colours.length]}"/>
<circle cx="${width}" cy="0" r="${height * 0.7}" fill="#fff" opacity=".12"/>
<text x="50%" y="50%" dy=".35em" text-anchor="middle" fill="#fff" font-family="sans-serif" font-weight="600" font-size="${size}">${text}</text>
</svg>`;
}
