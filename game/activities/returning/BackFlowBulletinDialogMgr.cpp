/*
 * Greets a returning player in a dialog, then lets them page through bulletin pictures. The
 * manager holds the current page and creates the dialog on Show. The dialog sends its clicks back
 * to OnGoContent, OnArrow and DesRes, and gets each picture through ShowPicture once its load is
 * done. Whether the greeting was seen is remembered for one return at a time.
 */
#include "game/activities/returning/BackFlowBulletinDialogMgr.h"

#include "abi/ActivityRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/draw/Picture.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextureWidget.h"
#include "game/core/Seen.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/native/Client.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/Say.h"
#include "game/ui/UIBase.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

constexpr int BULLETINNUM = 4;  // pictures behind the one that welcomes
// The page number is appended, so page 0 loads WanJiaHuiLiu_PaiLianSetting_0.
constexpr const char* RESBASENAME = "WanJiaHuiLiu_PaiLianSetting_";

constexpr const char* greeting = "BackFlowBulletinDialogMgrRedTips";
// The end time stands for the return itself: another return with another end time counts as
// unseen. It reads backflow_info unchecked, so callers test that first.
Text Return() {
  return Str(game_client_->backflow_info->end_time);
}

}  // namespace

class BackFlowBulletinDialogUI : public UIBase {
 public:
  explicit BackFlowBulletinDialogUI(BackFlowBulletinDialogMgr* owner)
      : UIBase("BackFlowBulletinDialog/BackFlowBulletinDialog") {
    auto entries = m_root->Find("GoContentBtnParent");
    // The place of a child decides its picture: child 0 opens page 1, because OnGoContent adds
    // one. Reordering the children in the layout changes what they open.
    for (int i = 0; i < entries->ChildCount(); ++i)
      AddBtnMsg(entries->Child(i), {this, [=](Ref<GameObject>) { owner->OnGoContent(i); }});
    for (const char* name : {"Btn_Left", "Btn_Right", "Btn_Close"}) AddBtnScaleAndColor(m_root->Find(name));
    AddBtnMsg(m_root, "Btn_Left", {this, [=](Ref<GameObject>) { owner->OnArrow(true); }});
    AddBtnMsg(m_root, "Btn_Right", {this, [=](Ref<GameObject>) { owner->OnArrow(false); }});
    AddBtnMsg(m_root, "Btn_Close", {this, [=](Ref<GameObject>) { owner->DesRes(); }});
    auto player = game_client_->player_;
    // "Welcome back {0}!"
    Widgets::SetText(m_root, "Label_Name",
                     player ? Lang(10025, {TextLayout::Literal(player->playerName_)}) : ::Text(""));
  }
  void ShowWelcome(bool welcomes) {
    m_root->Find("Welcome")->SetActive(welcomes);
    m_root->Find("Content")->SetActive(!welcomes);
  }
  // Runs when a load ends, which may be later than the dialog lives, hence the check of the root.
  void ShowPicture(const Ref<Picture>& picture) {
    if (m_root) GetComponentByName<TextureWidget>(m_root, "Texture_Bulletin")->SetMainTexture(picture);
  }
};

BackFlowBulletinDialogMgr::BackFlowBulletinDialogMgr() = default;

bool BackFlowBulletinDialogMgr::ShowBtn() {
  auto info = game_client_->backflow_info;
  // The limit itself counts: with level3Days at 30, 30 days away show the button and 29 do not.
  return info && info->is_open > 0 && info->logout_days_ >= info->level3Days;
}
bool BackFlowBulletinDialogMgr::ShowRedTips() {
  return game_client_->backflow_info && !Seen::Has(greeting, Return());
}

void BackFlowBulletinDialogMgr::Show() {
  if (game_client_->backflow_info) Seen::Note(greeting, Return());
  // An open dialog is kept and merely sent back to its welcome and page 0.
  if (!m_ui) m_ui = New<BackFlowBulletinDialogUI>(this);
  m_ui->ShowWelcome(true);
  RefreshTexture(0);
  LobbySceneMgr::GetInstance()->ShowSceneFake(true);
}
void BackFlowBulletinDialogMgr::DesRes() {
  if (!m_ui) return;
  // m_ui is emptied before the dialog is destroyed, so a call that comes back here in the meantime
  // returns at once.
  std::exchange(m_ui, nullptr)->Destroy();
  LobbySceneMgr::GetInstance()->ShowSceneFake(false);
}

// Needs m_ui, because the callback holds its bare pointer; Show therefore creates the dialog
// first.
void BackFlowBulletinDialogMgr::RefreshTexture(int page) {
  m_curBulletinIndex = page;
  Text name = Str(RESBASENAME, page);
  VornCore::GetInstance()->GetResourceMgr()->LoadTextureCheckUpdate(
      name, Str("BackFlowBulletinDialog/", name),
      {m_ui.Get(), [ui = m_ui.Get()](Ref<Picture> picture) { ui->ShowPicture(picture); }}, true);
}
void BackFlowBulletinDialogMgr::OnGoContent(int picture) {
  m_ui->ShowWelcome(false);
  RefreshTexture(picture + 1);
}
void BackFlowBulletinDialogMgr::OnArrow(bool left) {
  // The arrows go round pages 1 to 4: left from 1 gives 4, right from 4 gives 1. Page 0 is never
  // reached this way; from it, left gives 4 and right gives 1.
  RefreshTexture(left ? (m_curBulletinIndex <= 1 ? BULLETINNUM : m_curBulletinIndex - 1)
                      : (m_curBulletinIndex >= BULLETINNUM ? 1 : m_curBulletinIndex + 1));
}
