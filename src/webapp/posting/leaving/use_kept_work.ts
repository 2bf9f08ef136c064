import { useEffect, useState } from 'react';
import { CREATIVE_TOOL } from '../../../creative_tools/screen/creative_tool';
import { generatePath } from '../../session/routes/path_pattern';
import { useRouteMatch } from '../../session/routes/router';
import { KeptWork } from '../kept_work';
import { useSetAside } from './use_set_aside';

/**
 * The drawing that is kept for the tool screen. It begins with what the same person had to leave
 * unsaved at this address.
 */
export function useKeptWork(): KeptWork {
  const { path, params } = useRouteMatch();
  const address = generatePath(path, { ...params, creativeTool: CREATIVE_TOOL.DRAWING_TOOL });
  const found = useSetAside(
    address,
    (): KeptWork | undefined => (work.isUnsaved() ? work : undefined),
    (left) => left.isUnsaved(),
  );
  const [work] = useState(() => (found?.isUnsaved() ? found : new KeptWork()));
  useEffect(() => () => work.release(), [work]);
  return work;
}
