import { Images } from '../../../src/library/pictures/images';
import { Colors } from '../../../src/library/style/colors';

const DARK = /white|pointer|draw_plus/;

/** Every picture as it is, or as large as fits, and as small as it may be shown. */
export default function PicturesShowcase() {
  const entries = Object.values(Images).flatMap((group) => Object.entries<string>(group));
  return entries.map(([key, source]) => (
    <figure
      key={key}
      style={{
        display: 'inline-block',
        margin: 8,
        background: DARK.test(key) ? Colors.darkGray : '',
      }}
    >
      <img src={source} alt={key} style={{ maxHeight: 250, maxWidth: '100%' }} />
      <img src={source} alt="" style={{ height: 24 }} />
      <figcaption>{key}</figcaption>
    </figure>
  ));
}
