import type { DeviceResEntity } from '../../../entity/cameras/device_res_entity';
import type { MineServeBean } from '../mine_serve_bean';

type Action = (bean: MineServeBean) => void;

/** What the controls of a service's card do. The card itself opens nothing and asks nothing. */
export interface CardActions {
  /** A tap beside all other controls. */
  serviceDetailOnTap: Action;
  connectOnTap: Action;
  helpOnTap: Action;
  cameraProgress: Action;
  cameraOnTap: (camera: DeviceResEntity, index: number) => void;
  onTapComment: Action;
  /** A tap on the stars of an evaluation. */
  onCheckComment: Action;
}

export interface CardProps {
  serveBean: MineServeBean;
  actions: CardActions;
}
