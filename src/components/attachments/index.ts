// Files that belong to something: a request, a notice, an answer. `chooseFiles` lets the user pick them,
// `Attachments` shows them with a cross and a button to add more, `FilePreview` shows one over the whole
// screen. A picked file goes to the portal as it is, in the file list of a request.
export { Attachments } from './Attachments';
export { chooseFiles, type FileRules, usualRules } from './chooseFiles';
export { downloadFile } from './downloadFile';
export { FilePreview, type ShownFile } from './FilePreview';
export { fileKind } from './fileKinds';
