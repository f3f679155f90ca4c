/*
 * Draws what is laid over a farm: a mark for each plot, the seed and prayer labels, and the
 * buttons. Clicks leave through the callback given to the constructor; state comes in through
 * setters that find their widget by name under the panel's root. The marks are made when a farm
 * first needs them and then kept, so a smaller farm hides the surplus. Calls that take a plot's
 * number go through ItemAt, and a number without a mark does nothing.
 */
#include "game/minigames/farm/FarmPanel.h"

#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/draw/Theme.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/native/Client.h"
#include "game/native/config/PlayerData.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

using namespace GameClient;
using namespace VNCommonFunc;

static const Theme::Names farmNames{
    {"icon_toucai", "thief"}, {"icon_shifei", "manure"}, {"icon_shouge", "harvest"}};

// --- A plot.

FarmLandItem::FarmLandItem(Ref<GameObject> item)
    : UIBase(item),
      m_speedup(item->Find("Sprite_Speedup")),
      m_time(item->Find("RemainTime")),
      m_state(item->FindComponent<Sprite>("Sprite_CropState")),
      m_timeLabel(m_time->FindComponent<Label>("Label_RemainTime")) {}

// Hides the object that holds the sprite, so a later SetState can bring it back with another icon.
void FarmLandItem::ShowState(bool show) {
  m_state->Owner()->SetActive(show);
}

// The icon's name doubles as the flag for showing it. Steal, Fertilize and Reward have a picture;
// Seed has none but turns on "Sow"; Grow and Null hide both, so nothing is left over from the
// plot's last state.
void FarmLandItem::SetState(const FarmLandData& land) {
  using enum FarmLandData::LandActionType;
  auto action = land.GetLandActionType();
  const char* icon = action == Steal       ? "icon_toucai"
                     : action == Fertilize ? "icon_shifei"
                     : action == Reward    ? "icon_shouge"
                                           : nullptr;
  ShowState(icon);
  Widgets::Show(m_root, "Sow", action == Seed);
  if (!icon) return;
  m_state->SetSpriteName(icon);
  // Comes after the new name, so that the size follows this picture and not the one before.
  m_state->MakeNaturalSize();
}

void FarmLandItem::SetRemainTime(Text time) {
  m_timeLabel->SetText(time);
}

// --- The panel.

FarmPanel::FarmPanel(Ref<GameObject> panel, Back<IFarmSysCallback> callback) : UIBase(panel) {
  // Each row pairs a button's name with the callback method it triggers, so a plain button needs
  // only another row here. The VIP button stands apart because the panel answers it itself.
  constexpr std::pair<const char*, void (IFarmSysCallback::*)()> buttons[] = {
      {"Btn_Reward", &IFarmSysCallback::OnGetAllReward},
      {"Btn_StealRecord", &IFarmSysCallback::OnShowStealRecord},
      {"Btn_FertilizeRecord", &IFarmSysCallback::OnShowFertilizeRecord},
      {"Btn_Steal", &IFarmSysCallback::OnStealOneFriend},
      {"Btn_Fertilize", &IFarmSysCallback::OnFertilizeOneFriend},
      {"Button_Buff", &IFarmSysCallback::OnShowBuffDialog},
      {"Btn_BuySeed", &IFarmSysCallback::OnShowBuySeedDialog}};
  // The lambda copies the callback and the method pointer, because the loop's variables are gone
  // by the time of a click.
  for (auto [name, tell] : buttons) AddBtnMsg(panel, name, {this, [=] { (callback.Get().Get()->*tell)(); }});
  AddBtnMsg(panel, "Button_VIPBuff", {this, [this] { VIPIntroduce(); }});
  // This also turns on Label_SeedsFull, the counterpart of the countdown, until FarmSys decides
  // which of the two applies.
  ShowResumeTime(false);
  Show(false);
}

void FarmPanel::ShowPart(const char* name, bool show) {
  Widgets::Show(m_root, name, show);
}
void FarmPanel::SetText(const char* name, const Text& text) {
  Widgets::SetText(m_root, name, text);
}

// The collider and the button's state change together, so that look and response to touch agree.
void FarmPanel::SetButton(const char* name, bool enable) {
  auto button = m_root->Find(name);
  button->Get<BoxCollider2D>()->SetEnabled(enable);
  button->Get<Button>()->SetState(enable ? ButtonState::Normal : ButtonState::Disabled);
}

// Gives null for a number out of range, including the -1 that stands for no chosen plot.
Ref<FarmLandItem> FarmPanel::ItemAt(int index) const {
  return index >= 0 && index < m_landItems.Count() ? m_landItems[index] : nullptr;
}

void FarmPanel::SetCropState(List<Ref<FarmLandData>> lands) {
  auto list = m_root->Find("LandList");
  // Both lists grow in step, so one index means the same plot in each. Going from 6 plots to 9
  // makes three marks; going back makes none.
  while (m_landItems.Count() < lands.Count()) {
    auto item = New<UIBase>(Text("FarmSys/LandItem"), list)->GetRoot();
    m_landItems.Add(New<FarmLandItem>(item));
    m_landObjects.Add(item);
  }
  // Walks all marks, not just the plots: with 9 marks and 6 plots, marks 6 to 8 are disabled and
  // their old state is left alone.
  for (int i = 0; i < m_landItems.Count(); ++i) {
    m_landItems[i]->Enable(i < lands.Count());
    if (i < lands.Count()) m_landItems[i]->SetState(*lands[i]);
  }
}

void FarmPanel::SetCropState(int index, const Ref<FarmLandData>& land) {
  if (auto item = ItemAt(index)) item->SetState(*land);
}
void FarmPanel::ShowRemainTime(bool show) {
  for (auto item : m_landItems) item->ShowRemianTime(show);
}
void FarmPanel::ShowRemainTime(int index, bool show) {
  if (auto item = ItemAt(index)) item->ShowRemianTime(show);
}
void FarmPanel::RefreshRemainTime(int index, Text time) {
  if (auto item = ItemAt(index)) item->SetRemainTime(time);
}
void FarmPanel::ShowSpeedup(bool show) {
  for (auto item : m_landItems) item->ShowSpeedup(show);
}

void FarmPanel::ShowSpeedup(int index, bool show) {
  if (auto item = ItemAt(index)) item->ShowSpeedup(show);
}

// ShowVIPBuffBtn can only turn its button on, so hiding happens here. When show is false the &&
// skips that call, which would otherwise bring the button back.
void FarmPanel::ShowBuffBtn(bool show) {
  ShowPart("Button_Buff", show);
  ShowPart("Button_VIPBuff", show && ShowVIPBuffBtn());
}

// Without a player the answer is false, and the button stays as it was.
bool FarmPanel::ShowVIPBuffBtn() {
  auto player = game_client_->player_;
  bool isThere = player && getFloatVipFuncNum(player->player_vip_level_, EVipFuncType_FarmVipAddRate) != 0;
  if (isThere) ShowPart("Button_VIPBuff", true);
  return isThere;
}

void FarmPanel::VIPIntroduce() {
  NPCWordInstructionDialog::GetInstance()->ShowExplain("FarmVIPBuff", nullptr);
}
