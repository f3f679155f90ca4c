/*
 * Leads a cast from the hint to the result. GoFishing has the angler cast, StartRing then plays
 * the shrinking ring, and a touch or the end of the clip goes to Pull, which reports hit or miss
 * to the owner. The owner answers with ShowResult, which lets the angler finish his movement
 * before ShowCatch opens the result. m_isPlaying is true just while the ring can be pulled, and it
 * keeps a cast from being reported twice.
 */
#include "game/minigames/fishing/FishingScreen.h"

#include "abi/PlayerRecords.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/scene/World.h"
#include "engine/stage/Camera.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Panel.h"
#include "game/core/VornCore.h"
#include "game/minigames/fishing/FishingPlayerCharacter.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/widgets/ItemNormalData.h"

using namespace VNCommonFunc;
using Widgets::SetText;
using Widgets::Show;

static constexpr float smallEnough = 1.2f;  // the ring

FishingScreen::FishingScreen(Text tree, const char* ringClip, ButtonCall call, Callback<bool> pulled)
    : UIBase(tree), m_ringClip(ringClip), m_call(call), m_pulled(pulled) {
  m_ring = m_root->FindComponent<ClipPlayer>("cricleSprite");
  for (const char* part :
       {"cricleParent", "cricle", "HintPanel", "FXU_FishingSys", "BlackPlane", "fashingover"})
    Show(m_root, part, false);
  for (const char* one : {"Label_2", "Label_4"}) SetText(m_root, one, "1");
  Bind({{"fashingover", FishingBtnEvent::back},
        {"Btn_Addcoin", FishingBtnEvent::addCoin},
        {"Btn_Addmoeny", FishingBtnEvent::addmoney}});
  // The scale is read at the moment of the touch, so the same comparison decides here and for the
  // glow in OnUpdate.
  AddBtnMsg(m_root, "cricle", {this, [this] { Pull(m_ring->Owner()->LocalScale().x <= smallEnough); }});
  auto closeHint = [this] {
    Show(m_root, "HintPanel", false);
    GoFishing();
  };
  AddBtnMsg(m_root->Find("HintPanel"), "CloseBG", {this, closeHint});
  // The handlers get an index, not an item, so they can be bound before ShowFish has filled
  // m_fish.
  BindTips("fish1", 0);
  BindTips("fish2", 1);
  BindTips("fish3", 2);
  showMainCameraGo(true);
}

void FishingScreen::Bind(std::initializer_list<std::pair<const char*, FishingBtnEvent>> buttons) {
  for (auto [name, event] : buttons)
    AddBtnMsg(m_root, name, {this, [this, event = event] { m_call(event); }});
}

static void SetRipple(bool show) {
  auto parent = World::FindAny("FX_S_ClickParent");
  Widgets::SetActive(parent ? parent->Find("FX_S_Click") : nullptr, show);
}

// Who leaves in the middle of a cast takes the line out of the water.
void FishingScreen::Destroy() {
  // The ripple is an object of the scene, not of this window, so destroying the window wouldn't
  // remove it.
  SetRipple(false);
  if (auto angler = std::exchange(m_angler, nullptr)) angler->OnDestroy();
  UIBase::Destroy();
}

void FishingScreen::showMainCameraGo(bool show) {
  auto celebration = World::FindAny("celeberat");
  // The main camera and the celebration object take turns. If the scene has no such object, the
  // camera is left as it is.
  if (auto main = Camera::Main(); main && celebration) main->SetEnabled(show);
  Widgets::SetActive(celebration, !show);
}

void FishingScreen::ShowPlayerModel(std::map<int, const char*> catches) {
  // The angler is made once and gets the panel for its timers, so that a movement's delayed call
  // ends with this window. A later call shows the model anew on the same angler.
  if (!m_angler) m_angler = New<FishingPlayerCharacter>(m_root->Get<Panel>());
  m_angler->Show(std::move(catches));
}

void FishingScreen::HoldRod(bool hold) {
  if (m_angler) m_angler->HoldRod(hold);
}

// --- What the player has.

void FishingScreen::resetCoin() {
  auto player = GameClient::game_client_->player_;
  if (!player) return;
  SetText(m_root, "coinLabel", Str(player->coin_));
  SetText(m_root, "moenyLabel", Str(player->money_));
}

void FishingScreen::ShowFish(const std::array<int, 3>& items, const std::array<int, 3>& counts,
                             bool withIcons) {
  m_fish = items;
  for (int i = 0; i < 3; ++i) {
    // The widgets count from 1: index 0 fills CountLabel1 and fish1.
    SetText(m_root, Str("CountLabel", i + 1).View(), Str(counts[i]));
    if (withIcons) Widgets::SetSprite(m_root, Str("fish", i + 1).View(), Str(items[i]));
  }
}

void FishingScreen::BindTips(const char* icon, int index) {
  auto show = [this, index](Ref<GameObject> touched) {
    // An item of 0 marks an empty slot, which shows no tip.
    if (auto item = m_fish[index] ? PubMethod::GetItemNormalData(m_fish[index]) : nullptr)
      CommonTipsManager::GetInstance()->showTips(VornCore::GetInstance()->GetUICameraGO(), item, touched, 0);
  };
  AddBtnMsg(m_root, icon, {this, show}, Trigger::OnPress);
  // Letting go of the icon ends the tip that the press opened.
  AddBtnMsg(m_root, icon, {this, [] { CommonTipsManager::GetInstance()->LetGo(); }}, Trigger::OnRelease);
}

// --- A cast.

void FishingScreen::ShowHintPanel() {
  Show(m_root, "HintPanel", true);
}

void FishingScreen::ShowRipple(bool show, double after) {
  // Delayed on the panel, so a ripple that is still waiting doesn't appear after the window is
  // gone.
  m_root->Get<Panel>()->After(after, {this, [show] { SetRipple(show); }});
}

void FishingScreen::GoFishing() {
  Show(m_root, "cricleParent", true);
  ShowRipple(true, 1);
  // Needs ShowPlayerModel to have been called before. The ring starts when the casting movement is
  // over, after 2.09 seconds.
  m_angler->StartFishing({this, &FishingScreen::StartRing});
}

void FishingScreen::StartRing() {
  Show(m_root, "cricle", true);
  m_ring->Play(m_ringClip);
  // Set after Play, because OnUpdate takes a ring that stands still while this flag is set for a
  // missed one.
  m_isPlaying = true;
}

void FishingScreen::OnUpdate() {
  if (!m_root) return;
  // The clip ran out without a touch, which counts as a miss.
  if (m_isPlaying && !m_ring->IsPlaying()) Pull(false);
  bool isSmall = m_isPlaying && m_ring->Owner()->LocalScale().x <= smallEnough;
  // Switched just when the state changes, not in each frame.
  if (auto glow = m_root->Find("FXU_FishingSys"); glow->IsActive() != isSmall) glow->SetActive(isSmall);
}

void FishingScreen::Pull(bool isHit) {
  // The first pull clears the flag, so a touch and the end of the clip together report once.
  // Touches before the ring starts are ignored as well.
  if (!std::exchange(m_isPlaying, false)) return;
  ShowRipple(false, 2);
  m_pulled(isHit);
}

// --- What came of it.

void FishingScreen::HideResult() {
  m_isPlaying = false;
  Show(m_root, "fashingover", false);
}

void FishingScreen::ShowResult(bool isWin, int item) {
  // A win with item 0 gets the light of a win but no reward icon, and the angler plays the losing
  // movement with its sound.
  bool hasCatch = isWin && item;
  auto data = hasCatch ? PubMethod::GetItemNormalData(item) : nullptr;
  ShowOutcome(isWin);
  Show(m_root, "FXU_Light", isWin);
  Show(m_root, "Sprite_Fail", !isWin);
  for (const char* part : {"cricle", "cricleParent"}) Show(m_root, part, false);
  Show(m_root, "rewardSprite", data && !data->ItemIcon.IsEmpty());
  if (data) Widgets::SetSprite(m_root, "rewardSprite", data->ItemIcon);
  // Waits for the angler: 3.15 seconds with a catch, 2.3 without.
  auto show = [=, this] {
    ShowCatch();
    PubMethod::PlaySound(hasCatch ? AudioType::FightWin : AudioType::FightLose);
  };
  hasCatch ? m_angler->PlayFishingWin({this, show}, item) : m_angler->PlayFishingLose({this, show});
}

// A touch that was meant for the ring doesn't close it.
void FishingScreen::ShowCatch() {
  auto panel = m_root->Find("fashingover");
  panel->SetActive(true);
  // The whole panel is a button that leads back, so its collider rests for one second after it
  // appears.
  panel->Get<BoxCollider2D>()->SetEnabled(false);
  auto ready = [=] { panel->Get<BoxCollider2D>()->SetEnabled(true); };
  m_root->Get<Panel>()->After(1, {this, ready});
}
