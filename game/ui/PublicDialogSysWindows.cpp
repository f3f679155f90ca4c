// The small windows that count as systems: the server may close them while they are open.
#include "abi/ActivityEnums.h"
#include "abi/FamilyRecords.h"
#include "game/activities/hub/WelfareSysManager.h"
#include "game/activities/logins/OnLineTimeSysManager.h"
#include "game/activities/lots/SelectRewardGaveYouSys.h"
#include "game/activities/lots/TimeGodSys.h"
#include "game/activities/recharge/FirstChargeSysManager.h"
#include "game/core/VornCore.h"
#include "game/family/hall/FamilySysChamber.h"
#include "game/family/list/FamilyListSys.h"
#include "game/family/warehouse/FamilyWareHouseSys.h"
#include "game/items/coins/BuyCoinDialogSys.h"
#include "game/pve/dungeon/PointLotteryDialog.h"
#include "game/pve/dungeon/TeamMatchDialog.h"
#include "game/ui/CommonSys.h"
#include "game/ui/PublicDialogSys.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Navigation.h"

namespace {

// Only a present record with an id other than 0 counts as membership, so a record that is still
// missing reads the same as having no family.
bool IsInFamily() {
  auto member = VornCore::GetIntance()->family_player_;
  return member && member->family_id_ != 0;
}

void OpenFamily() {
  // IsInFamily can't tell a missing record from id 0; without this test, a player whose record
  // isn't there would be shown the family list.
  if (!VornCore::GetIntance()->family_player_) return;
  if (!IsInFamily()) return FamilyListSys::GetInstance()->SetActive(true, 1);
  FamilySysChamber::Getinstance()->EnterSys(0, FalimyChamberFuncType::FamilyInfo);
}

// Without a family there is nothing to donate to, so the player gets a toast instead of the
// warehouse.
void OpenFamilyDonate() {
  constexpr int needsFamily = 2476;
  if (IsInFamily()) return FamilyWareHouseSys::GetInstance()->Enter();
  Toast(needsFamily);
}

}  // namespace

void PublicDialogSys::ShowSysTypeDialog(ESysTypeDialog type) {
  // Only types that the switch knows enter the list; the event below goes out for an unknown type
  // too.
  if (OpenSysTypeDialog(type)) m_curSysDialogOpenList.Add(type);
  VornCore::GetIntance()->GetEventMgr()->SendEvent(
      New<GameEvent>(EventMainType::LobbyRefreshOpenInfo, nullptr));
}

// False for what is no window.
bool PublicDialogSys::OpenSysTypeDialog(ESysTypeDialog type) {
  // True means that the type is known, not that a window appeared: FamilyDonate without a family
  // only shows a toast and still gives true. The comma runs the call first and then yields true.
  switch (type) {
    case ESysTypeDialog::MoneyToCoin:
      return ShowBuyCoinDialog(), true;
    case ESysTypeDialog::PowerPoint:
      return CommonSys::GetInstance()->OnUIEvent(CommonUIEventType::AddPlayerPoint), true;
    case ESysTypeDialog::PointLottery:
      return PointLotteryDialog::GetInstance()->Show(), true;
    case ESysTypeDialog::Family:
      return OpenFamily(), true;
    case ESysTypeDialog::TeamPveEnterDialog:
      return TeamMatchDialog::GetInstance()->InviteToMatchTeamPvE(), true;
    case ESysTypeDialog::WelfareEnterDialog:
      PubMethod::NormalBackToLastSysCall();
      return WelfareSysManager::getInstance()->show(), true;
    case ESysTypeDialog::FamilyDonate:
      return OpenFamilyDonate(), true;
    default:
      return false;
  }
}

void PublicDialogSys::ShowBuyCoinDialog() {
  // Made at the first request and kept for later ones, even if the check below refuses to open it.
  if (!m_buyCoinDialog) m_buyCoinDialog = New<BuyCoinDialogSys>();
  // An empty text means that buying coins is open; any other text is shown in place of the dialog.
  Text refusal = PubMethod::CheckSysOpenWithWarningString(GameClient::ELimitSystemType_BuyCoin, true, true);
  refusal.IsEmpty() ? m_buyCoinDialog->ShowBuyCoinDialog() : ShowFlashDialog(refusal);
}
void PublicDialogSys::HideBuyCoinDialog() {
  // There is no dialog until the first request, and then there is nothing to close.
  if (m_buyCoinDialog) m_buyCoinDialog->CloseBuyCoinSys();
}

// Takes the type off the list only; the window itself is not touched here.
void PublicDialogSys::CloseSysTypeDialog(ESysTypeDialog type) {
  m_curSysDialogOpenList.Remove(type);
}

// Goes through the windows themselves and doesn't ask m_curSysDialogOpenList which are open. It
// also covers some that OpenSysTypeDialog doesn't open, such as the first charge and online time
// windows, so a new window of this sort has to be added here by hand.
void PublicDialogSys::HideAllSysTypeDialog() {
  HideBuyCoinDialog();
  PointLotteryDialog::GetInstance()->Destroy();
  TeamMatchDialog::GetInstance()->Destroy();
  WelfareSysManager::getInstance()->hide();
  FamilyListSys::GetInstance()->DestroySys();
  FamilySysChamber::Getinstance()->HideUI();
  if (IsInFamily()) FamilyWareHouseSys::GetInstance()->Close();
  FirstChargeSysManager::getInstance()->destroy();
  OnLineTimeSysManager::getInstance()->closeClick();
  SelectRewardGaveYouSys::GetInstance()->Exit();
  TimeGodSys::GetInstance()->closeSys();
}
