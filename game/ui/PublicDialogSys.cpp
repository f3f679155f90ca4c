#include "game/ui/PublicDialogSys.h"

#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Label.h"
#include "game/config/TI18N.h"
#include "game/core/VornCore.h"
#include "game/ui/CommonSys.h"
#include "game/ui/TextDialogUI.h"
#include "game/ui/UITipDialog.h"
#include "game/ui/pubmethod/Templates.h"

Ref<PublicDialogSys> PublicDialogSys::GetInstance() {
  static auto* instance = new Ref<PublicDialogSys>(New<PublicDialogSys>());
  return *instance;
}

PublicDialogSys::PublicDialogSys() {
  Ref<VornCore> core = VornCore::GetIntance();
  m_cameraGO = core->GetUICameraGO();
  m_flashGO = PubMethod::GetInstanceGObyPath("PublicDialog/FlashDialog", m_cameraGO);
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
  if (m_flashGoAnim) m_flashGoAnim->SetEnabled(true);
  m_flashGO->SetActive(false);
  m_flashLabel->SetText(content);
  m_flashGO->SetActive(true);
}

void PublicDialogSys::ShowCanControlFlashDialog(Text content) {
  if (!m_flashGO) return;
  if (m_flashGoAnim) m_flashGoAnim->SetEnabled(false);
  m_flashGO->SetActive(true);
  if (!content.IsEmpty()) m_flashLabel->SetText(content);
}

void PublicDialogSys::HideCanControlFlashDialog() {
  HideFlashDialog();
  if (m_flashGoAnim) m_flashGoAnim->SetEnabled(true);
}

void PublicDialogSys::HideFlashDialog() {
  if (m_flashGO) m_flashGO->SetActive(false);
}

// --- Questions.

void PublicDialogSys::ShowTextDialog(Text content, DialogEventCall dialogEventCall, TextDialogType type, int deapth,
                                     bool reverse, bool customizeContent, bool manuallyClose, bool showToggle,
                                     Text btnName) {
  if (!m_textDialog) {
    m_textDialog = New<TextDialogUI>(m_cameraGO, DialogReport{this, &PublicDialogSys::DialogEvent}, customizeContent);
  }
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
  if (btnName.IsEmpty()) btnName = TI18N::GetLang(2478);
  ShowTextDialog(content, dialogEventCall, type, deapth, false, false, false, false, btnName);
  m_textDialog->BgCloseEnable = bgCloseEnable;
}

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
  if (!m_textDialog) {
    m_textDialog = New<TextDialogUI>(m_cameraGO, DialogReport{this, &PublicDialogSys::DialogEvent}, false);
  }
  m_textDialog->SetTextAtls(atlas);
}

bool PublicDialogSys::GetTextToggleValue() const { return m_textDialog && m_textDialog->GetToggleValue(); }

void PublicDialogSys::ShowTipDialog(Text content, DialogEventCall dialogEventCall, TextDialogType type, int deapth,
                                    bool reverse, bool customizeContent, bool manuallyClose) {
  if (!m_tipDialog) {
    m_tipDialog = New<UITipDialog>(m_cameraGO, DialogReport{this, &PublicDialogSys::TipDialogEvent}, customizeContent,
                                   manuallyClose);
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
  HideAllDialog();
  m_lastOpenSysDic.Remove(dialogType);
  m_dialogEventCall(eventType, para);
}

void PublicDialogSys::TipDialogEvent(EDialogType dialogType, DialogEventType eventType, Value para) {
  HideAllDialog();
  m_lastOpenSysDic.Remove(dialogType);
  m_tipDialogEventCall(eventType, para);
}

void PublicDialogSys::HideAllDialog() {
  if (m_textDialog && !m_textDialog->ManuallyClose) m_textDialog->HideUI();
  if (m_tipDialog && !m_tipDialog->ManuallyClose) m_tipDialog->HideUI();
}

void PublicDialogSys::ReLoginInit() {
  HideAllDialog();
  HideTextDialog();
  HideAllSysTypeDialog();
}

// --- Items.

void PublicDialogSys::ShowGetPathDialog(std::uint16_t, DialogEventCall, ESubSys, int, bool) {
  NotBuilt("PublicDialogSys::ShowGetPathDialog");
}
void PublicDialogSys::ShowGetPathDialog(std::uint16_t sId, int needCount, DialogEventCall dialogEventCall,
                                        bool customOnPathClick) {
  ShowGetPathDialog(sId, dialogEventCall, ESubSys::NONESYS, needCount, customOnPathClick);
}
void PublicDialogSys::ShowGetPathDialog(GameClient::ERewardType, DialogEventCall, bool) {
  NotBuilt("PublicDialogSys::ShowGetPathDialog");
}
void PublicDialogSys::ShowGetPathDialog(GameClient::ECostType, DialogEventCall, bool) {
  NotBuilt("PublicDialogSys::ShowGetPathDialog");
}
void PublicDialogSys::HideGetPathDialog() { NotBuilt("PublicDialogSys::HideGetPathDialog"); }
void PublicDialogSys::ShowSaleItemDialog(Ref<SaleItemDialogData>, DialogEventCall, int, bool, int, int) {
  NotBuilt("PublicDialogSys::ShowSaleItemDialog");
}
bool PublicDialogSys::GetSaleItemDialogShow() const { return NotBuilt("PublicDialogSys::GetSaleItemDialogShow"); }
void PublicDialogSys::ShowBeforeOpenDialogDefault(ESubSys) {
  NotBuilt("PublicDialogSys::ShowBeforeOpenDialogDefault");
}

// --- Results and shows.

void PublicDialogSys::ShowCardStarLevelUpDialog(int, int, int, int, Callback<>) {
  NotBuilt("PublicDialogSys::ShowCardStarLevelUpDialog");
}
void PublicDialogSys::HideCardStarLevelUpDialog() { NotBuilt("PublicDialogSys::HideCardStarLevelUpDialog"); }
void PublicDialogSys::ShowRewardRuneDialog(Ref<RuneInst>) { NotBuilt("PublicDialogSys::ShowRewardRuneDialog"); }
void PublicDialogSys::ShowAppRateDialog(Callback<>, Callback<int>) { NotBuilt("PublicDialogSys::ShowAppRateDialog"); }
void PublicDialogSys::ShowVSDialog(Ref<PlayerVSDialogData>, Ref<PlayerVSDialogData>, Callback<>) {
  NotBuilt("PublicDialogSys::ShowVSDialog");
}
void PublicDialogSys::OutVSDialog(Callback<> overCall) { overCall(); }
void PublicDialogSys::DestroyVSDialog() { NotBuilt("PublicDialogSys::DestroyVSDialog"); }
void PublicDialogSys::ShowLineupDialog(std::int64_t) { NotBuilt("PublicDialogSys::ShowLineupDialog"); }
void PublicDialogSys::ShowLineupCardTips(Ref<NormalCardHeadData>, std::int64_t, std::uint8_t) {
  NotBuilt("PublicDialogSys::ShowLineupCardTips");
}

// --- Small windows that count as systems.

void PublicDialogSys::ShowSysTypeDialog(ESysTypeDialog type) {
  NotBuilt(Str("the window ", type));
  VornCore::GetIntance()->GetEventMgr()->SendEvent(New<GameEvent>(EventMainType::LobbyRefreshOpenInfo, nullptr));
}

void PublicDialogSys::CloseSysTypeDialog(ESysTypeDialog type) { m_curSysDialogOpenList.Remove(type); }
void PublicDialogSys::HideAllSysTypeDialog() {}

bool PublicDialogSys::HandleMessage(Ref<GameEvent>) { return false; }
bool PublicDialogSys::IsHasHandler(Ref<GameEvent>) { return false; }
