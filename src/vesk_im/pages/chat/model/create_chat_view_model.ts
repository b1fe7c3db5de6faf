import { BusinessType } from '../../../config/vesk_im_config';
import { imContext } from '../../../im_context';
import type { ChatArg } from '../routes';
import { CustomerServiceChatViewModel } from './customer_service_chat_view_model';
import { SendChatViewModel } from './send_chat_view_model';

/** Staff see the customer service's chats as ordinary groups. */
export const createChatViewModel = (arg: ChatArg) =>
  imContext.isUserApp && arg.businessType === BusinessType.customerService
    ? new CustomerServiceChatViewModel(arg)
    : new SendChatViewModel(arg);
