/*
 * Owns the toast and the shared dialogs, building most dialogs when they are first asked for.
 * Showing a question or an item dialog hides those already up, stores the caller's callback and
 * fills the dialog. A click comes back through DialogEvent or TipDialogEvent, which hide first and
 * then call that callback. The dialogs that report to DialogEvent share one callback, so the
 * latest showing replaces the one before. ShowSysTypeDialog works apart from this: it passes a
 * request on to a feature and lists the type as open.
 */
#include "game/ui/PublicDialogSys.h"

#include "abi/FamilyRecords.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Label.h"
#include "game/activities/WelfareSysManager.h"
#include "game/config/TI18N.h"
#include "game/core/StillToCome.h"
#include "game/core/VornCore.h"
#include "game/items/SaleItemDialogUI.h"
#include "game/ui/CommonSys.h"
#include "game/ui/TextDialogUI.h"
#include "game/ui/UITipDialog.h"
#include "game/ui/dialogs/AppRateDialog.h"
#include "game/ui/dialogs/BuyItemDialogUI.h"
#include "game/ui/dialogs/ItemGetPathDialog.h"
#include "game/ui/dialogs/OfficialRankUpDialogUI.h"
#include "game/ui/dialogs/RewardRuneDialog.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Templates.h"

Ref<PublicDialogSys> PublicDialogSys::GetInstance() {
  // The Ref lives on the heap and is never deleted, so the dialogs aren't torn down among the
  // other statics at exit.
  static auto* instance = new Ref<PublicDialogSys>(New<PublicDialogSys>());
  return *instance;
}

PublicDialogSys::PublicDialogSys() {
  Ref<VornCore> core = VornCore::GetIntance();
  m_cameraGO = core->GetUICameraGO();
  m_flashGO = PubMethod::GetInstanceGObyPath("PublicDialog/FlashDialog", m_cameraGO);
  // Without the template these members stay null, and the toast methods below do nothing.
  if (m_flashGO) {
    m_flashLabel = m_flashGO->FindComponent<Label>("Label_Content");
    m_flashGoAnim = m_flashGO->Get<ClipPlayer>();
    m_flashGO->SetActive(false);
  }
  core->GetEventMgr()->RegisterHandler(EventMainType::FromServer, this);
}

PublicDialogSys::~PublicDialogSys() = default;

// --- Toasts. Their template fades whenever it is shown anew.

void PublicDialogSys::ShowFlashDialog(Text content) {
  if (!m_flashGO || content.IsEmpty()) return;
  // ShowCanControlFlashDialog may have left the clip player off, and then this toast wouldn't
  // fade.
  if (m_flashGoAnim) m_flashGoAnim->SetEnabled(true);
  // Switched off first, so that it becomes active anew even while an earlier toast is still up.
  m_flashGO->SetActive(false);
  m_flashLabel->SetText(content);
  m_flashGO->SetActive(true);
}

void PublicDialogSys::ShowCanControlFlashDialog(Text content) {
  if (!m_flashGO) return;
  // With the clip player off the toast stays until it is hidden. An empty text keeps the words
  // that stood there.
  if (m_flashGoAnim) m_flashGoAnim->SetEnabled(false);
  m_flashGO->SetActive(true);
  if (!content.IsEmpty()) m_flashLabel->SetText(content);
}

void PublicDialogSys::HideCanControlFlashDialog() {
  // Hidden before the clip player is switched on again, so that the toast doesn't start to fade in
  // view.
  HideFlashDialog();
  if (m_flashGoAnim) m_flashGoAnim->SetEnabled(true);
}

void PublicDialogSys::HideFlashDialog() {
  if (m_flashGO) m_flashGO->SetActive(false);
}

// --- Questions.

void PublicDialogSys::ShowTextDialog(Text content, DialogEventCall dialogEventCall, TextDialogType type,
                                     int deapth, bool reverse, bool customizeContent, bool manuallyClose,
                                     bool showToggle, Text btnName) {
  // customizeContent counts only when the dialog is built; a kept dialog goes on with the value it
  // was built with.
  if (!m_textDialog) {
    m_textDialog =
        New<TextDialogUI>(m_cameraGO, DialogReport{this, &PublicDialogSys::DialogEvent}, customizeContent);
  }
  // Set before HideAllDialog, which goes by it: with true, a text dialog that is already up isn't
  // hidden before it gets its new content.
  m_textDialog->ManuallyClose = manuallyClose;
  HideAllDialog();
  m_dialogEventCall = dialogEventCall;
  m_textDialog->SetContent(content, type);
  m_textDialog->SetDeapth(deapth);
  m_textDialog->ReverseBtn(reverse);
  m_textDialog->ShowToggle(showToggle);
  m_textDialog->BgCloseEnable = true;
  m_textDialog->SetCenterString(btnName.IsEmpty() ? TI18N::GetLang(2477) : btnName);
}

void PublicDialogSys::ShowTextDialog(Text content, bool bgCloseEnable, DialogEventCall dialogEventCall,
                                     TextDialogType type, int deapth, Text btnName) {
  // Filled in here, since the overload called below has another default for an empty name.
  if (btnName.IsEmpty()) btnName = TI18N::GetLang(2478);
  ShowTextDialog(content, dialogEventCall, type, deapth, false, false, false, false, btnName);
  // Has to follow the call, which makes sure that the dialog exists and sets BgCloseEnable to
  // true.
  m_textDialog->BgCloseEnable = bgCloseEnable;
}

// Destroys the dialog instead of hiding it, whether or not it is marked ManuallyClose, and the
// next question builds a new one.
void PublicDialogSys::HideTextDialog() {
  if (m_textDialog) m_textDialog->Destroy();
  m_textDialog = nullptr;
}

void PublicDialogSys::SetTextTwoBtnName(Text left, Text right) {
  if (m_textDialog) m_textDialog->SetTwoBtnName(left, right);
}

void PublicDialogSys::SetTextBottomConent(Text content) {
  if (m_textDialog) m_textDialog->SetBottomContent(content);
}

void PublicDialogSys::SetTextDialogAtlas(Ref<Atlas> atlas) {
  // The atlas may come before the first question: ShowTextDialog then finds this dialog and
  // doesn't build its own.
  if (!m_textDialog) {
    m_textDialog = New<TextDialogUI>(m_cameraGO, DialogReport{this, &PublicDialogSys::DialogEvent}, false);
  }
  m_textDialog->SetTextAtls(atlas);
}

// False without a dialog, so the toggle has to be read before HideTextDialog.
bool PublicDialogSys::GetTextToggleValue() const {
  return m_textDialog && m_textDialog->GetToggleValue();
}

void PublicDialogSys::ShowTipDialog(Text content, DialogEventCall dialogEventCall, TextDialogType type,
                                    int deapth, bool reverse, bool customizeContent, bool manuallyClose) {
  if (!m_tipDialog) {
    m_tipDialog = New<UITipDialog>(m_cameraGO, DialogReport{this, &PublicDialogSys::TipDialogEvent},
                                   customizeContent, manuallyClose);
  }
  HideAllDialog();
  m_tipDialogEventCall = dialogEventCall;
  m_tipDialog->SetContent(content, type);
  m_tipDialog->SetDeapth(deapth);
  m_tipDialog->ReverseBtn(reverse);
}

void PublicDialogSys::HideTipDialog() {
  if (m_tipDialog) m_tipDialog->HideUI();
}

// --- Clicks go to whoever asked last, once everything is hidden.

void PublicDialogSys::DialogEvent(EDialogType dialogType, DialogEventType eventType, Value para) {
  // Hiding comes first because the callback may show another dialog, which would otherwise vanish
  // at once.
  HideAllDialog();
  // An answered dialog is forgotten, so that ShowBeforeOpenDialogDefault doesn't bring it back.
  m_lastOpenSysDic.Remove(dialogType);
  m_dialogEventCall(eventType, para);
}

// The tip dialog has a callback of its own, so a text dialog shown meanwhile doesn't take over its
// answer.
void PublicDialogSys::TipDialogEvent(EDialogType dialogType, DialogEventType eventType, Value para) {
  HideAllDialog();
  m_lastOpenSysDic.Remove(dialogType);
  m_tipDialogEventCall(eventType, para);
}

void PublicDialogSys::HideAllDialog() {
  if (m_itemGetPathDialog) m_itemGetPathDialog->HideUI();
  if (m_saleItemDialog) m_saleItemDialog->HideUI();
  if (m_buyItemDialog) m_buyItemDialog->HideUI();
  if (m_appRateDialog) m_appRateDialog->HideUI();
  // A dialog marked ManuallyClose stays up even after a click on it, until its owner calls
  // HideTextDialog or HideTipDialog.
  if (m_textDialog && !m_textDialog->ManuallyClose) m_textDialog->HideUI();
  if (m_tipDialog && !m_tipDialog->ManuallyClose) m_tipDialog->HideUI();
}

void PublicDialogSys::ReLoginInit() {
  HideAllDialog();
  // Needed besides HideAllDialog, which would leave a ManuallyClose text dialog standing through
  // the new login.
  HideTextDialog();
  HideAllSysTypeDialog();
}

// --- Items. Each dialog is made when it is first asked for.

ItemGetPathDialog& PublicDialogSys::GetPathDialog(DialogEventCall dialogEventCall) {
  if (!m_itemGetPathDialog) {
    m_itemGetPathDialog =
        New<ItemGetPathDialog>(m_cameraGO, DialogReport{this, &PublicDialogSys::DialogEvent});
  }
  // The path dialog is hidden here as well, so callers fill it after this returns. The reference
  // holds until HideGetPathDialog drops the dialog.
  HideAllDialog();
  m_dialogEventCall = dialogEventCall;
  return *m_itemGetPathDialog.Get();
}

void PublicDialogSys::ShowGetPathDialog(std::uint16_t sId, DialogEventCall dialogEventCall,
                                        ESubSys enterSubSys, int needCount, bool customOnPathClick) {
  // Remembers for which system the dialog was opened, so that ShowBeforeOpenDialogDefault can show
  // it again for that system.
  m_lastOpenSysDic.Set(EDialogType::ItemGetPathDialog, enterSubSys);
  GetPathDialog(dialogEventCall).ShowDialog(sId, needCount, customOnPathClick);
}
void PublicDialogSys::ShowGetPathDialog(std::uint16_t sId, int needCount, DialogEventCall dialogEventCall,
                                        bool customOnPathClick) {
  // Storing NONESYS replaces a system remembered earlier, so entering that one no longer reopens
  // the dialog.
  ShowGetPathDialog(sId, dialogEventCall, ESubSys::NONESYS, needCount, customOnPathClick);
}
void PublicDialogSys::ShowGetPathDialog(GameClient::ERewardType rewardType, DialogEventCall dialogEventCall,
                                        bool customOnPathClick) {
  GetPathDialog(dialogEventCall).ShowDialog(rewardType, customOnPathClick);
}
void PublicDialogSys::ShowGetPathDialog(GameClient::ECostType costType, DialogEventCall dialogEventCall,
                                        bool customOnPathClick) {
  GetPathDialog(dialogEventCall).ShowDialog(costType, customOnPathClick);
}
void PublicDialogSys::HideGetPathDialog() {
  if (m_itemGetPathDialog) m_itemGetPathDialog->DestroyDialog();
  m_itemGetPathDialog = nullptr;
}

void PublicDialogSys::ShowSaleItemDialog(Ref<SaleItemDialogData> saleItemData,
                                         DialogEventCall dialogEventCall, int limitCount, bool showCoin,
                                         int saleCount, int minCount) {
  if (!m_saleItemDialog) {
    m_saleItemDialog = New<SaleItemDialogUI>(m_cameraGO, DialogReport{this, &PublicDialogSys::DialogEvent});
  }
  // Comes before SetData, since the sale dialog is among those it hides.
  HideAllDialog();
  m_dialogEventCall = dialogEventCall;
  m_saleItemDialog->SetData(saleItemData, limitCount, showCoin, saleCount, minCount);
}
bool PublicDialogSys::GetSaleItemDialogShow() const {
  return m_saleItemDialog && m_saleItemDialog->GetShow();
}

void PublicDialogSys::ShowBuyItemDialog(Ref<BuyItemData> data, DialogEventCall dialogEventCall) {
  if (!m_buyItemDialog) {
    m_buyItemDialog = New<BuyItemDialogUI>(m_cameraGO, DialogReport{this, &PublicDialogSys::DialogEvent});
  }
  HideAllDialog();
  m_dialogEventCall = dialogEventCall;
  m_buyItemDialog->Refresh(data);
}
void PublicDialogSys::HideBuyItemDialog() {
  if (m_buyItemDialog) m_buyItemDialog->HideUI();
}

void PublicDialogSys::ShowEquipSynthesisDialog(std::uint16_t, int, int, Text, DialogEventCall, ESubSys,
                                               bool) {
  NotBuilt("EquipSynthesisDialog::ShowDialog");
}

void PublicDialogSys::RefreshDialog() {
  if (m_itemGetPathDialog) m_itemGetPathDialog->RefreshDialog();
}

void PublicDialogSys::ShowBeforeOpenDialogDefault(ESubSys enterSubSys) {
  for (EDialogType dialog : m_lastOpenSysDic.Keys()) {
    // A path dialog stored with CARDINFO is shown again for CARDINFO, but not for LOBBY.
    if (m_lastOpenSysDic[dialog] == enterSubSys) OpenDialogBeforeShow(dialog);
  }
}
void PublicDialogSys::OpenDialogBeforeShow(EDialogType dialogType) {
  // No item is passed, so this relies on the dialog having been filled before and not dropped by
  // HideGetPathDialog.
  if (dialogType == EDialogType::ItemGetPathDialog && m_itemGetPathDialog) m_itemGetPathDialog->ShowDialog();
}

// --- Results and shows.

void PublicDialogSys::ShowCardStarLevelUpDialog(int, int, int, int, Callback<>) {
  NotBuilt("PublicDialogSys::ShowCardStarLevelUpDialog");
}
void PublicDialogSys::HideCardStarLevelUpDialog() {
  NotBuilt("PublicDialogSys::HideCardStarLevelUpDialog");
}
void PublicDialogSys::ShowOfficialRankUpDialog(
    Callback<> closeCall, bool newSkill, Ref<NormalCardHeadData> preInfo, Ref<NormalCardHeadData> afterInfo,
    Ref<RankUpAdditionData> strengthData, Ref<RankUpAdditionData> fightNumData,
    Ref<RankUpAdditionData> rankUpData, Text skillIcon, Text skillName, Text skillDes, Text skillType,
    Text strength, Text fightNum) {
  // closeCall goes to the constructor only, so another one counts once HideOfficialRankUpDialog
  // has dropped the kept dialog.
  if (!m_officialRankUpDialog) m_officialRankUpDialog = New<OfficialRankUpDialogUI>(m_cameraGO, closeCall);
  // The dialog is filled when the icon is handed over, which may be after this method has
  // returned. The lambda therefore holds copies of the arguments and its own Ref, which keeps the
  // dialog object alive even if HideOfficialRankUpDialog lets go of it meanwhile.
  auto show = [=, dialog = m_officialRankUpDialog](Ref<Material> icon) {
    dialog->ShowDialog(newSkill, preInfo, afterInfo, strengthData, fightNumData, rankUpData, icon, skillName,
                       skillDes, skillType, strength, fightNum);
  };
  PubMethod::GetSkillIcon(skillIcon, false, {m_officialRankUpDialog.Get(), show});
}
void PublicDialogSys::HideOfficialRankUpDialog() {
  if (m_officialRankUpDialog) m_officialRankUpDialog->DestroyUI();
  m_officialRankUpDialog = nullptr;
}

void PublicDialogSys::ShowRewardRuneDialog(Ref<RuneInst> runeInst) {
  if (!m_rewardRuneDialog) m_rewardRuneDialog = New<RewardRuneDialog>(m_cameraGO);
  m_rewardRuneDialog->AddRewardRune(runeInst);
  // While the dialog is up, another rune is just added to it, without a second Show.
  if (!m_rewardRuneDialog->IsShow()) m_rewardRuneDialog->Show();
}
void PublicDialogSys::ShowAppRateDialog(Callback<int> onClickOK, Callback<int> onClickStar) {
  if (!m_appRateDialog) m_appRateDialog = New<AppRateDialog>();
  HideAllDialog();
  // Both callbacks go straight to the dialog, so its clicks don't pass through m_dialogEventCall.
  m_appRateDialog->ShowUI(onClickOK, onClickStar);
}
void PublicDialogSys::ShowVSDialog(Ref<PlayerVSDialogData>, Ref<PlayerVSDialogData>, Callback<>) {
  NotBuilt("PublicDialogSys::ShowVSDialog");
}
void PublicDialogSys::OutVSDialog(Callback<> overCall) {
  overCall();
}
void PublicDialogSys::DestroyVSDialog() {
  NotBuilt("PublicDialogSys::DestroyVSDialog");
}
void PublicDialogSys::ShowLineupDialog(std::int64_t) {
  NotBuilt("PublicDialogSys::ShowLineupDialog");
}
void PublicDialogSys::ShowLineupCardTips(Ref<NormalCardHeadData>, std::int64_t, std::uint8_t) {
  NotBuilt("PublicDialogSys::ShowLineupCardTips");
}

// --- Small windows that count as systems.

void PublicDialogSys::ShowSysTypeDialog(ESysTypeDialog type) {
  // True means that the type is known, so one answered with a refusal toast is listed too. The
  // event goes out in either case.
  if (OpenSysTypeDialog(type)) m_curSysDialogOpenList.Add(type);
  VornCore::GetIntance()->GetEventMgr()->SendEvent(
      New<GameEvent>(EventMainType::LobbyRefreshOpenInfo, nullptr));
}

// False for what is no window.
bool PublicDialogSys::OpenSysTypeDialog(ESysTypeDialog type) {
  constexpr int needsFamily = 2476;
  auto player = VornCore::GetIntance()->family_player_;
  switch (type) {
    case ESysTypeDialog::MoneyToCoin: {
      Text refusal =
          PubMethod::CheckSysOpenWithWarningString(GameClient::ELimitSystemType_BuyCoin, true, true);
      // Both branches of the conditional need one type: ShowFlashDialog returns void, so the other
      // is cast to it. An empty refusal means that buying is open.
      refusal.IsEmpty() ? void(StillToCome("BuyCoinDialogSys::ShowBuyCoinDialog")) : ShowFlashDialog(refusal);
      return true;
    }
    case ESysTypeDialog::PowerPoint:
      CommonSys::GetInstance()->OnUIEvent(CommonUIEventType::AddPlayerPoint);
      return true;
    case ESysTypeDialog::PointLottery:
      StillToCome("PointLotteryDialog::Show");
      return true;
    case ESysTypeDialog::Family:
      StillToCome("FamilySysChamber::EnterSys");
      return true;
    case ESysTypeDialog::TeamPveEnterDialog:
      StillToCome("TeamMatchDialog::InviteToMatchTeamPvE");
      return true;
    case ESysTypeDialog::WelfareEnterDialog:
      PubMethod::NormalBackToLastSysCall();
      WelfareSysManager::getInstance()->show();
      return true;
    case ESysTypeDialog::FamilyDonate:
      // Without a player record, or with a family_id_ of 0, there is only the toast.
      player && player->family_id_ ? void(StillToCome("FamilyWareHouseSys::Enter"))
                                   : ShowFlashDialog(TI18N::GetLang(needsFamily));
      return true;
    default:
      return false;
  }
}

void PublicDialogSys::CloseSysTypeDialog(ESysTypeDialog type) {
  // Takes the type off the list and leaves the window itself alone.
  m_curSysDialogOpenList.Remove(type);
}
void PublicDialogSys::HideAllSysTypeDialog() {}

bool PublicDialogSys::HandleMessage(Ref<GameEvent>) {
  return false;
}
bool PublicDialogSys::IsHasHandler(Ref<GameEvent>) {
  return false;
}
