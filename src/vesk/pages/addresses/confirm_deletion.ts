import { askToConfirm } from '@/vesk_base/widgets/dialogs/ask_to_confirm';

export const confirmDeletion = () => askToConfirm({ title: '是否确认删除该地址？', mustAnswer: true });
