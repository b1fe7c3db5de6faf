import type { DeviceResEntity } from '../../../entity/cameras/device_res_entity';
import type { MineServeBean } from '../mine_serve_bean';

type Action = (bean: MineServeBean) => void;

/** The callbacks for the controls on the card of a service. The page that shows the card implements them. */
export interface CardActions {
  /** A tap on the card outside all other controls. */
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
