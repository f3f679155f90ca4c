/*
 * Runs the window of the first-recharge gift, from the request to the server up to drawing its
 * answer. show builds the window if there is none and asks for the data; OnData stores the state
 * and the gift's id and redraws, and OnAward tells how taking the gift went. An answer can arrive
 * after the window is gone, so the drawing methods return when there is no root. Hide keeps the
 * built window for the next show, while destroy gives it up; both take back the ShowSceneFake that
 * show switched on.
 */
#include "game/activities/recharge/FirstChargeSysManager.h"

#include "abi/CommonRecords.h"
#include "abi/PlayerRecords.h"
#include "abi/RechargeRecords.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/native/Client.h"
#include "game/native/config/RechargeData.h"
#include "game/native/events/RechargeEvents.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"
#include "game/ui/widgets/UsableButton.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

Text Numbered(const char* name, int tier) {  // "Con_Items", "Con_Items2", "Con_Items3"
  return tier ? Str(name, tier + 1) : Text(name);
}

void Glitter(const Ref<GameObject>& icon, bool glitters) {
  const char* name = "FXU_Rewarditem_SwapLight";
  // Looks for an effect from an earlier draw first, so that drawing again switches that one
  // instead of loading another on top.
  auto effect = icon->Find(name);
  if (!effect) effect = PubMethod::GetInstanceGObyPath(Str("ParticleUIPrefab/", name), icon);
  effect->SetActive(glitters);
}

}  // namespace

FirstChargeSysManager::FirstChargeSysManager() {
  On(ServerEvents::handlePlayerFirstChargeData, &FirstChargeSysManager::OnData);
  On(ServerEvents::handlePlayerFirstChargeAward, &FirstChargeSysManager::OnAward);
}

void FirstChargeSysManager::Destroy() {
  // The window goes before the listener is taken down.
  destroy();
  ServerListener::Destroy();
}

void FirstChargeSysManager::Build() {
  m_root = PubMethod::OnScreen("FirstChargeSys/FirstChargePanel");
  // The icon rows hang on children of this root, so they are made anew with each window that is
  // built.
  for (int i = 0; i < tiers; ++i) m_rewards[i] = RewardIcons(m_root->Find(Numbered("Con_Items", i)), 140);
  AddBtnMsg(m_root, "Button_Close", {this, [this](Ref<GameObject>) { Hide(); }});
  AddBtnMsg(m_root, "Button_Charge", {this, [](Ref<GameObject>) {
                                        PubMethod::ChangeSys(New<ChangeSysPara>(true, ESubSys::ChargeSys, 0));
                                      }});
  AddBtnMsg(m_root, "Button_Get", {this, [this](Ref<GameObject>) { Take(); }});
}

// There is one gift: who takes a small one gets none of the larger ones.
void FirstChargeSysManager::Take() {
  // Captures nothing, so the question dialog can run it after Take has returned.
  auto take = [] { VornCore::HandleGMCmd("getFirstChargeReward"); };
  auto ids = getFirstChargeActivityAwardDataIds();
  // The last id is taken for the largest gift, so the rows must be in rising order. With ids 1, 2,
  // 3 the player is asked at 1 and 2 but not at 3. An empty list goes through without a question.
  bool isLargest = !ids.Count() || m_rewardID == ids.Last();
  isLargest ? take() : Ask(Lang(10582), {this, take});  // "Taken now it no longer grows with further..."
}

// The buttons come with the server's answer.
void FirstChargeSysManager::show() {
  if (!m_root) Build();
  // The window may be one that was only hidden, with buttons that still show the state of last
  // time.
  for (const char* button : {"Button_Charge", "Button_Get"}) m_root->Find(button)->SetActive(false);
  m_root->SetActive(true);
  LobbySceneMgr::GetInstance()->ShowSceneFake(true);
  VornCore::HandleGMCmd("getFirstChargeData");
}
void FirstChargeSysManager::Hide() {
  if (m_root) m_root->SetActive(false);
  LobbySceneMgr::GetInstance()->ShowSceneFake(false);
}
void FirstChargeSysManager::destroy() {
  // Without a window the scene is left alone.
  if (!m_root) return;
  std::exchange(m_root, nullptr)->Destroy();
  LobbySceneMgr::GetInstance()->ShowSceneFake(false);
}

bool FirstChargeSysManager::CheckShowRedTips() {
  return game_client_->player_ &&
         game_client_->player_->first_charge_state_ == ToInt(EFirstChargeStatus::EFirstChargeStatus_Awarding);
}
bool FirstChargeSysManager::FirstChangeHotUpdate() {
  // A window that is built but hidden counts as not open.
  if (!m_root || !m_root->IsActive()) return false;
  ShowTiers();
  ShowButtons();
  return true;
}

void FirstChargeSysManager::ShowTiers() {
  if (!m_root) return;
  auto rows = List<Ref<SFirstChargeActivityAward>>::New();
  for (int id : getFirstChargeActivityAwardDataIds()) {
    if (auto row = getFirstChargeActivityAwardItemData(id)) rows.Add(row);
  }
  // Ids without a row were dropped above. Fewer than three rows leave the window as it is; of more
  // than three, the first three are shown.
  if (rows.Count() < tiers) return;
  auto isChosen = [this](const Ref<SFirstChargeActivityAward>& row) { return row->item_id_ == m_rewardID; };
  // If no row matches m_rewardID, nothing is covered and the icons of all three gifts glitter.
  // With row ids 1, 2, 3 and m_rewardID 2, the first and third are covered and only the second
  // glitters.
  bool anyIsChosen = static_cast<bool>(rows.Find(isChosen));
  for (int i = 0; i < tiers; ++i) {
    m_rewards[i].Show(rows[i]->getRewards());
    bool isCovered = anyIsChosen && !isChosen(rows[i]);
    // Has to follow Show, which fills the row whose icons are touched here.
    for (int k = 0; k < m_rewards[i].Things().Count(); ++k)
      Glitter(m_rewards[i][k]->Icon()->BoxGO(), !isCovered);
    // "{0} diamonds"
    Widgets::SetText(m_root, Numbered("Label_Diamonds", i), Lang(10213, {rows[i]->charge_amount}));
    m_root->Find(Numbered("Sprite_Cover", i))->SetActive(isCovered);
  }
}

void FirstChargeSysManager::ShowButtons() {
  using enum EFirstChargeStatus;
  if (!m_root) return;
  auto status = static_cast<EFirstChargeStatus>(m_status);
  // None and Running show the recharge button, which can be pressed only in Running. Other states
  // show the take button: enabled in Awarding, otherwise grey with the text for a gift already
  // taken.
  bool isOpen = status == EFirstChargeStatus_None || status == EFirstChargeStatus_Running;
  m_root->Find("Button_Charge")->SetActive(isOpen);
  m_root->Find("Button_Get")->SetActive(!isOpen);
  GetComponentByName<Button>(m_root, "Button_Charge")->SetEnabled(status == EFirstChargeStatus_Running);
  bool waits = status == EFirstChargeStatus_Awarding;
  auto get = m_root->Find("Button_Get");
  get->Get<Button>()->SetEnabled(waits);
  LookUsable(get, waits, "button2");
  constexpr int take = 5, taken = 16;
  Widgets::SetText(get, "Label", Lang(waits ? take : taken));
}

void FirstChargeSysManager::OnData(int state, int id) {
  m_status = state;
  // None means there is no gift to show, so an open window is closed and m_rewardID stays.
  if (state == EFirstChargeStatus_None) return destroy();
  // An id of -1 names no gift; the one known before is kept.
  if (id != -1) m_rewardID = id;
  ShowTiers();
  ShowButtons();
}

// The number in the middle goes unused, since the list knows its own length.
void FirstChargeSysManager::OnAward(int state, int, List<Ref<PlayerReward>> rewards) {
  using enum EFirstChargeStatus;
  m_status = state;
  switch (static_cast<EFirstChargeStatus>(state)) {
    case EFirstChargeStatus_Over:
      RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, false);
      break;
    // Still Awarding after an attempt to take means that the gift was not handed out. The button
    // stays enabled, so the player can try again.
    case EFirstChargeStatus_Awarding:
      Toast(1250);  // "The reward could not be taken"
      break;
    case EFirstChargeStatus_None:
      Toast(1249);  // "The first-recharge reward isn't on now"
      break;
    case EFirstChargeStatus_Running:
      break;
  }
  ShowButtons();
}
