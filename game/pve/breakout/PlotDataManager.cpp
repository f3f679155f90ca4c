/*
 * Keeps the shared list of cities with stories and shows one story at a time in a panel. The panel
 * finds its city by id in that list and can turn to the neighbours. A claim goes through the
 * callback if there is one; without it, the city's id is remembered and a command is sent, and
 * GetDataByCityId later picks up that id and marks the reward as taken.
 */
#include "game/pve/breakout/PlotDataManager.h"

#include "abi/HeroRecords.h"
#include "engine/base/OneOf.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/pve/breakout/IBarbarianbreakout.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/widgets/UsableButton.h"

using namespace VNCommonFunc;

namespace {

// Zero means that no claim is waiting.
int currentCityId = 0;
// Made on first use and never deleted, so the reference stays valid until the program ends.
Ref<PlotInfoPanelUI>& PanelOfFormation() {
  static auto& panel = *new Ref<PlotInfoPanelUI>;
  return panel;
}

void CardHeroShow(const Ref<GameObject>& place, const Ref<GameCard>& hero) {
  place->SetActive(true);
  place->Find("Sprite_Have")->SetActive(false);
  // Owning a card isn't the same as having it activated: the quality frame and the atlas of the
  // icon both depend on the latter.
  bool isActivated =
      GameClient::game_client_->card_bag_->GetActivedCards().Contains(hero->card_data_->card_sid_);
  place->FindComponent<Sprite>("Sprite_Quality")
      ->SetSpriteName(isActivated ? "settingprofession7" : "settingprofession1");
  Widgets::SetSprite(place, "Sprite_Icon", hero->card_data_->cardIcon_,
                     PubMethod::GetAtlasByAtlasName(hero->card_data_->atlasName_, false, !isActivated));
  Widgets::SetText(place, "Label_Name", hero->card_data_->cardName_);
}

}  // namespace

PlotInfoPanelUI::PlotInfoPanelUI(Ref<GameObject> panel, Ref<IBarbarianbreakout> callBack)
    : m_root(panel), m_rewards(panel->Find("RewardGrid")), m_callBack(callBack) {
  AddBtnMsg(panel, "Btn_reward", {this, [this] { BtnClick(); }});
  AddBtnMsg(panel, "Btn_Close", {this, [this] { OnDestroy(); }});
  AddBtnMsg(panel, "Btn_Right", {this, [this] { ShowNextPlot(); }});
  AddBtnMsg(panel, "Btn_Left", {this, [this] { ShowPrePlot(); }});
}

void PlotInfoPanelUI::Show(Ref<BarbarianCityData> city) {
  m_city = city;
  Follow(m_root, {this, &PlotInfoPanelUI::Fill});
}

void PlotInfoPanelUI::Fill() {
  // Looked up again by id, because the list may hold a newer record than the one that Show was
  // given. If the city is gone from it, the panel keeps what it shows.
  auto city =
      PlotDataManager::Cities().Find([this](const auto& one) { return one->cityId == m_city->cityId; });
  if (!city) return;
  m_city = city;
  auto show = [this](const char* label, const Text& text, bool isShown) {
    auto line = m_root->FindComponent<Label>(label);
    line->Owner()->SetActive(isShown);
    line->SetText(text);
  };
  // Ready and Taken both count as fulfilled. PlotDesc2 is set on two labels, but only one of them
  // is visible: Label_Desc2 before, Label_Desc3 after.
  bool isFulfilled = city->plotRewardType != BreakoutResult::NotYet;
  show("Label_Title", city->PlotTitle, true);
  show("Label_Desc1", city->PlotDesc1, !isFulfilled);
  show("Label_Desc2", city->PlotDesc2, !isFulfilled);
  show("Label_Desc3", city->PlotDesc2, isFulfilled);
  auto heroes = m_root->Find("CardGrid");
  int index = 0;
  for (const auto& place : heroes->Children()) {
    // Each place is hidden first and only those with a hero come back: 5 places and 3 heroes leave
    // the last two hidden. Heroes beyond the last place aren't shown.
    place->SetActive(false);
    if (index < city->PlotCardList.Count()) CardHeroShow(place, city->PlotCardList[index]);
    ++index;
  }
  heroes->Get<Layout>()->Reposition();
  m_rewards.Show(city->PlotRewards);
  bool isReady = city->plotRewardType == BreakoutResult::Ready;
  auto button = m_root->Find("Btn_reward");
  LookUsable(button, isReady);
  Widgets::SetText(button, "Label", Lang(city->plotRewardType == BreakoutResult::Taken ? 200 : 199));
}

// Only a Ready reward gets past the first two lines; the others end in a message.
void PlotInfoPanelUI::BtnClick() {
  if (m_city->plotRewardType == BreakoutResult::Taken) return Toast(202);   // "This reward was taken already"
  if (m_city->plotRewardType == BreakoutResult::NotYet) return Toast(201);  // "The conditions aren't met yet"
  if (m_callBack) return m_callBack->GetPloyReward(m_city->PlotRewards, m_city->cityId);
  // The id has to be stored before the command goes out, as GetDataByCityId has no other way to
  // know which city was meant.
  PlotDataManager::SetCurrentCity(m_city->cityId);
  VornCore::HandleGMCmd(Str("southGetSecReward ", m_city->cityId));
}

void PlotInfoPanelUI::Turn(int by) {
  auto all = PlotDataManager::Cities();
  int at = all.FindIndex([this](const auto& city) { return city->cityId == m_city->cityId; });
  // A city that has left the list turns nowhere. At the ends the index lies outside the list, -1
  // before the first city and Count() after the last, and is left to OneOf.
  if (at >= 0) Show(OneOf(all, at + by));
}

void PlotInfoPanelUI::OnDestroy() {
  if (auto root = std::exchange(m_root, nullptr)) ::Destroy(root);
}

// --- The stories.

List<Ref<BarbarianCityData>> PlotDataManager::Cities() {
  static auto* cities = new List<Ref<BarbarianCityData>>(List<Ref<BarbarianCityData>>::New());
  return *cities;
}
void PlotDataManager::SetPlotInfoDialogUI(Ref<PlotInfoPanelUI> panel) {
  PanelOfFormation() = panel;
}
void PlotDataManager::SetCurrentCity(int cityId) {
  currentCityId = cityId;
}

Ref<BarbarianCityData> PlotDataManager::GetDataByCityId() {
  // Reading the id also clears it, so one claim is picked up once.
  int id = std::exchange(currentCityId, 0);
  auto city = Cities().Find([=](const auto& city) { return city->cityId == id; });
  if (!city) return nullptr;
  // Marked in the shared record before the panel is shown again, so that it draws the button as
  // taken. A panel that was closed has no root and is passed over.
  city->plotRewardType = BreakoutResult::Taken;
  if (auto panel = PanelOfFormation(); panel && panel->GetRoot()) panel->Show(city);
  return city;
}
