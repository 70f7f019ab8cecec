/*
 * Offers a button for each dialog, sheet and toast, to open them without going through the
 * features they belong to. The record `dialogs` drives it: its keys are the captions and its
 * functions open the dialogs with made-up data. Dialogs with fields write into one shared
 * observable object through `bind`, and those that submit something get `succeed` in place of a
 * real request. Adding an entry to the record is enough to get another button.
 */
import { useLocalObservable } from 'mobx-react-lite'
import { useState } from 'react'
import { showTextToast } from '../core/pages/toast'
import { showSelectDialogNew2 } from '../features/chat/chatPage/showSelectDialogNew2'
import { showSingChatDialog } from '../features/chat/shared/showSingChatDialog'
import { showSendMail } from '../features/legalWork/workOrders/showSendMail'
import { showFirstAgreeDialogHighLight } from '../features/login/showFirstAgreeDialogHighLight'
import { showImOffLineDialog } from '../features/login/showImOffLineDialog'
import { showBillMoneyDialog } from '../features/market/applicants/showBillMoneyDialog'
import { showDeleteAccountDialog } from '../features/mine/settings/showDeleteAccountDialog'
import { showConfirmSureDialog2 } from '../features/resources/downloads/showConfirmSureDialog2'
import { showConfigurationTaskDialog } from '../features/statistics/reports/departments/showConfigurationTaskDialog'
import { showEditRemarkDialog } from '../features/statistics/reports/departments/showEditRemarkDialog'
import { showCustomerServiceWechatDialog } from '../features/studio/mine/head/showCustomerServiceWechatDialog'
import { showEditFigureNameDialog } from '../features/studio/mine/works/showEditFigureNameDialog'
import { showTimeLineDialog } from '../features/timeLine/share/showTimeLineDialog'
import { wait } from '../platform/wait'
import { SingleChatUserEntity } from '../records/user'
import { WarzoneMonthDataRows } from '../records/warZone'
import { CustomButton } from '../ui/buttons/CustomButton'
import { showBillSureDialog } from '../ui/dialogs/showBillSureDialog'
import { showSelectDialogHighLight } from '../ui/dialogs/showSelectDialogHighLight'
import { showSelectDialogNew } from '../ui/dialogs/showSelectDialogNew'
import { showSureDialogNew } from '../ui/dialogs/showSureDialogNew'
import { bind } from '../ui/fields/bind'
import { CheckBox } from '../ui/fields/CheckBox'
import { askPermission } from '../ui/permissions/askPermission'
import { showPermissionDialog } from '../ui/permissions/showPermissionDialog'
import { showActionSheet } from '../ui/sheets/showActionSheet'
import { showShareSheet } from '../ui/sheets/showShareSheet'
import { Section } from './Section'
import styles from './WidgetsPage.module.css'

/**
 * 24 numbered lines in one string, separated by line breaks, as a long body for a notice.
 */
const rules = Array.from({ length: 24 }, (_, index) => `${index + 1}、发布的案件信息必须真实，不得包含当事人的隐私。`).join('\n')

/** A placeholder for a QR code. */
const qrCodeUrl =
  'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 7 7"><path d="M0 0h3v3H0zM4 0h3v3H4zM0 4h3v3H0zM4 4h1v1H4zM6 4h1v1H6zM5 5h1v1H5zM4 6h1v1H4zM6 6h1v1H6z"/></svg>'

/**
 * Keeps the tick in its own state, because the dialog receives it as a finished element and passes
 * it no props from here. It starts ticked.
 */
function DeleteFilesCheckBox() {
  const [checked, setChecked] = useState(true)
  return (
    <CheckBox checked={checked} onChange={setChecked}>
      同时删除本地文件
    </CheckBox>
  )
}

export function DialogWidgets() {
  // Created once for the component, so text typed into a dialog is still there when the dialog is
  // opened again. `name`, `sales` and `years` start filled, to show fields that edit an existing
  // value.
  const texts = useLocalObservable(() => ({ amount: '', mobile: '', email: '', name: '讲解视频', remark: '', sales: '120', years: '3' }))
  // Stands for a successful submission: half a second of waiting, a toast, then `true` as the
  // result for the dialog that called it.
  const succeed = async () => {
    await wait(500)
    showTextToast('操作成功')
    return true
  }
  // The names serve as captions and as React keys, so two entries can't share one. None of them
  // looks like an integer, so the buttons appear in the order written here.
  const dialogs: Record<string, () => unknown> = {
    短提示: () => showTextToast('操作成功'),
    选择: () => showSelectDialogNew('确定退出当前账号吗？'),
    带标题的选择: () =>
      showSelectDialogNew('删除后不可恢复，确定删除吗？', { title: '删除记事', titleColor: 'var(--red)', sureText: '删除' }),
    通知: () => showSureDialogNew('当前用户在其他设备上登录，此设备被踢下线', { title: '温馨提示' }),
    // The one entry that uses the long `rules`, to show a notice with much text.
    长通知: () => showBillSureDialog(rules, '操作提醒', { sureText: '我知道了' }),
    // The same function as for the long notice, but with `bottomBtn` off.
    点按关闭的通知: () => showBillSureDialog('请确认案件信息真实有效。', '发布承诺', { bottomBtn: false }),
    用户协议: () => showSelectDialogHighLight(),
    隐私政策: () => showFirstAgreeDialogHighLight(),
    微信已绑定: () => showImOffLineDialog(),
    // Needs both a binding for the typed amount and an action to run, unlike the entries that just
    // show a text.
    协作费用: () => showBillMoneyDialog(bind(texts, 'amount'), succeed),
    注销账号: () => showDeleteAccountDialog(bind(texts, 'mobile')),
    发送邮件: () => showSendMail(bind(texts, 'email'), succeed),
    重命名: () => showEditFigureNameDialog(bind(texts, 'name')),
    备注: () => showEditRemarkDialog(bind(texts, 'remark'), succeed),
    // Two fields in one dialog, each bound to its own key. The key `years` in `texts` is passed
    // under the name `taskYears`.
    配置任务: () =>
      showConfigurationTaskDialog(
        WarzoneMonthDataRows.create({ warzoneName: '华东战区', warzoneStaffName: '林建国', principalName: '陈雨晴' }),
        { sales: bind(texts, 'sales'), taskYears: bind(texts, 'years') },
        succeed,
      ),
    // The long name is there to show how the dialog copes with little room.
    发起私聊: () =>
      showSingChatDialog(
        SingleChatUserEntity.create({ nickName: '名字很长的法务顾问', mobile: '13800000001', belongToAgency: '上海代理' }),
      ),
    总部调解: () => showSelectDialogNew2(),
    联系客服: () => showCustomerServiceWechatDialog(qrCodeUrl),
    删除下载: () => showConfirmSureDialog2(<DeleteFilesCheckBox />),
    分享朋友圈: () => showTimeLineDialog(succeed),
    选择方式: () => showActionSheet({ camera: '拍照', gallery: '相册' }),
    // Shows the chosen scene as a toast instead of sharing anything.
    分享: () => showShareSheet((scene) => showTextToast(scene)),
    权限说明: () => showPermissionDialog('camera'),
    // Goes through `askPermission`, while the entry above opens the explaining dialog directly.
    请求相机: () => askPermission('camera'),
  }
  // `void` drops the result of the dialog, so `onTap` returns nothing and the button has no
  // promise to wait for while the dialog is open.
  return (
    <Section title="对话框与面板">
      <div className={styles.buttons}>
        {Object.entries(dialogs).map(([name, showDialog]) => (
          <CustomButton key={name} text={name} kind="secondary" onTap={() => void showDialog()} />
        ))}
      </div>
    </Section>
  )
}
