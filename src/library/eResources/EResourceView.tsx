/*
 * Shows an e-resource passed in as a route param and reports the viewing to the server when the
 * page mounts. The body is chosen by type and by the address at hand: a PDF page, a player, a
 * stored document or, as the last resort, the web page behind the resource's link. Full screen is
 * one piece of state that hides the navigation header, the status bar and the author together, and
 * only a PDF has the button that changes it. The report runs beside the content and doesn't hold
 * it back.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { StatusBar, StyleSheet, View } from 'react-native';
import { noConnection, useAction } from '@/api';
import { listIn, nameInAddress, settings, show, textIn, toast, webAddress } from '@/basics';
import {
  Button,
  colors,
  downloadFile,
  EmptyState,
  FileView,
  FilmView,
  fileKind,
  HeaderButton,
  PdfScreen,
  Screen,
  space,
  Text,
  touchSize,
} from '@/components';
import { useParams } from '@/navigation';
import { links } from '@/platform/links';
import { WebFrame } from '@/platform/WebFrame';
import { useAccount } from '@/storage';
import { addView, type EResource } from './requests';

/** One e-resource, shown as its type asks. Opening it counts as a viewing. */
export default function EResourceView() {
  const { resourceData: resource } = useParams<'FacultyEResourceViewScreen'>();
  const account = useAccount();
  const navigation = useNavigation();
  const [full, setFull] = useState(false);
  // Runs again when full changes, and before the screen is painted, so that the header goes
  // together with the status bar and the author.
  useLayoutEffect(
    () => navigation.setOptions({ title: textIn(resource.resourceTitle), headerShown: !full }),
    [navigation, resource.resourceTitle, full],
  );
  // The reply's own message is shown only for the status "fail"; another status counts as success.
  const viewing = useAction({
    ask: () => addView(account, resource.uniqueId),
    done: ({ status, message }) => {
      show(toast(status === 'fail' ? message : 'Success !'));
    },
    words: {
      offline: noConnection.retrySnackbar,
      // Nobody has asked for it to be counted.
      unknown: toast(''),
    },
  });
  // An effect event reads the current viewing without being a dependency. Were viewing listed as
  // one, a new object from a later render could count the same opening again.
  const count = useEffectEvent(() => void viewing.run());
  // The empty list ties the count to mounting: a later render, such as a switch to full screen,
  // doesn't count again.
  useEffect(() => count(), []);

  return (
    <Screen ownScroll>
      <StatusBar hidden={full} animated />
      {!!resource.resourceAuthor && !full && (
        <Text tone="quiet" style={styles.author}>
          {resource.resourceAuthor}
        </Text>
      )}
      <Content resource={resource} />
      {resource.resourceType === 'PDF' && (
        <View style={styles.full}>
          <HeaderButton
            icon={full ? 'compress' : 'expand'}
            label={full ? 'Leave full screen' : 'Full screen'}
            onPress={() => setFull(!full)}
          />
        </View>
      )}
    </Screen>
  );
}

/**
 * The order of the tests matters. PDF, Video and Audio need an address and otherwise fall through
 * to the link. Doc needs only an attachment entry, so one with an empty address ends in the notice
 * of StoredDocument and not in the web page.
 */
function Content({ resource }: { resource: EResource }) {
  const { resourceType, resourceTitle, attachmentDetails } = resource;
  // Only the first attachment is shown. It is undefined for an empty list, hence the ?. in the
  // next step.
  const [attachment] = listIn<{ attachmentName?: string }>(attachmentDetails);
  const address = textIn(attachment?.attachmentName);
  if (address && resourceType === 'PDF')
    return <PdfScreen pdfUrl={address} downloadFile style={styles.page} />;
  if (address && ['Video', 'Audio'].includes(resourceType))
    return (
      <View style={styles.film}>
        <FilmView address={address} label={textIn(resourceTitle)} style={styles.video} />
      </View>
    );
  if (attachment && resourceType === 'Doc')
    return <StoredDocument address={address} title={textIn(resourceTitle)} />;
  // From here on the link decides. Without one the notice is returned, so the frame and the
  // browser button below can count on having an address.
  const link = webAddress(resource.URL);
  if (!link) return <EmptyState icon="link" text="This e-resource has no address." />;
  return (
    <>
      <WebFrame source={{ uri: link }} style={styles.page} />
      <View style={styles.footer}>
        <Button
          full
          kind="tint"
          icon="external-link-alt"
          label="View On Browser"
          onPress={() => void links.open(link)}
        />
      </View>
    </>
  );
}

/** An address with something after its "?" may hold a key, which is nobody else's business. */
const isPublic = (address: string) => /^https?:[^?]*$/i.test(address);

/**
 * Shows a document in one of three ways: in the configured web viewer, in the app's own FileView
 * or as a notice. The viewer gets the address inside its own, so isPublic keeps back one with a
 * query: an address ending in "notes.docx" may go there, one ending in "notes.docx?key=1" is left
 * to fileKind. The download button stands below all three.
 */
function StoredDocument({ address, title }: { address: string; title: string }) {
  if (!address)
    return (
      <Text tone="red" center style={styles.author}>
        Document URI is not available.
      </Text>
    );
  // Used twice: its kind decides whether FileView can show the file, and the download is named
  // after it, or after the title when it is empty.
  const name = nameInAddress(address);
  return (
    <>
      {settings.documentViewer && isPublic(address) ? (
        <WebFrame
          source={{ uri: `${settings.documentViewer}/viewer?url=${encodeURIComponent(address)}` }}
          onFailed={() => show(toast('Failed to load document'))}
          style={styles.page}
        />
      ) : fileKind(name)?.shownAs ? (
        <View style={styles.page}>
          <FileView name={name} uri={address} />
        </View>
      ) : (
        <EmptyState icon="file-word" text="This document opens in another application." />
      )}
      <View style={styles.footer}>
        <Button
          full
          kind="tint"
          icon="download"
          label="Download"
          onPress={() => void downloadFile(address, name || title)}
        />
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  author: { padding: space.page, paddingBottom: 0 },
  page: { flex: 1, marginTop: space.small },
  film: { padding: space.page, gap: space.medium },
  video: { height: 300 },
  full: {
    position: 'absolute',
    right: space.page,
    bottom: space.page,
    borderRadius: touchSize / 2,
    borderWidth: 1,
    borderColor: colors.line,
    backgroundColor: colors.card,
  },
  footer: { padding: space.page },
});
