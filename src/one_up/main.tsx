import { PAGE } from '../bridge/page_build';

document.body.append(PAGE.platform);
