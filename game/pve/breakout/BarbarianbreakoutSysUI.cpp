/*
 * Turns the list of cities into plates over the scene and opens the panels around them. ShowUI
 * ties plate, scene point, glow and city together by their index, and each plate then keeps its
 * position by a timer of its own. Clicks go out through IBarbarianbreakout; nothing here changes a
 * city's record, and new states come in by another call of ShowUI. Panels are made when they are
 * first needed. Four of them are opened and filled by separate calls, and the opening has to come
 * first.
 */
#include "game/pve/breakout/BarbarianbreakoutSysUI.h"

#include "abi/BattleEnums.h"
#include "engine/draw/TextLayout.h"
#include "engine/draw/Theme.h"
#include "engine/scene/World.h"
#include "engine/stage/Camera.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Tweener.h"
#include "game/core/VornCore.h"
#include "game/native/config/PveData.h"
#include "game/pve/breakout/CityInfoPanelUI.h"
#include "game/pve/breakout/RewardPreviewPanelUI.h"
#include "game/pve/breakout/WantedRewardPanelUI.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;
using City = BarbarianCityData;
using Btn = BarbarianbreakoutBtnType;

namespace {

constexpr float secondsToFollow = 0.03f, abovePlace = 0.1f, scaleOfHead = 0.8f;

const Theme::Names breakoutNames{
    {"box2", "Chest_Silver"}, {"box2_1", "Chest_Silver_Empty"}, {"box2_2", "Chest_Silver_Ready"}};

// Without an active SouthGlow the list is empty. ShowUI then makes no plates, and because its own
// list stays empty it tries again at the next call.
List<Ref<GameObject>> Glows() {
  auto all = World::FindActive("SouthGlow");
  return all ? all->Children() : List<Ref<GameObject>>::New();
}

}  // namespace

// --- A city.

BarbarianCityUI::BarbarianCityUI(Ref<GameObject> plate, Ref<IBarbarianbreakout> callBack,
                                 Ref<GameObject> place, Ref<GameObject> glow)
    : m_root(plate), m_place(place), m_glow(glow), m_callBack(callBack) {
  if (glow) glow->SetActive(false);
  // The handlers read m_city at the click and don't capture an id, so they stay right when ShowUI
  // hands over a newer record.
  AddBtnMsg(plate, "RewardBox",
            {this, [this] { m_callBack->CityClick(CityClickType::box, m_city->cityId); }});
  if (place) ChangeBtnMsg(place, {this, [this] { ClickCity(); }});
  AddBtnMsg(plate, "PlotGo", {this, [this] { m_callBack->CityClick(CityClickType::plot, m_city->cityId); }});
  m_timerID = TimerHelper::SetRepeatTimer({this, &BarbarianCityUI::Follow}, secondsToFollow);
}

// Moves the plate to where its scene point appears on the UI camera. When a camera, the point or
// the plate is missing, this tick does nothing and the next one tries again.
void BarbarianCityUI::Follow() {
  auto camera = Camera::Main(), uiCamera = VornCore::GetInstance()->GetUICameraGO()->Get<Camera>();
  if (!m_place || !m_root || !camera || !uiCamera) return;
  Vec3 at = PubMethod::WorldPosToScreenPos(camera, uiCamera, m_place->Position());
  m_root->SetPosition({at.x, at.y + abovePlace, 0});
}

// A missing city leaves the plate as it was. Otherwise the state picks the marks: Conquered shows
// WinGo, Attacked shows AttackGo and the slider, Open shows the glow and the slider, Locked shows
// none of them.
void BarbarianCityUI::ShowUI(Ref<City> city) {
  if (!city || !m_root) return;
  m_city = city;
  m_root->SetActive(true);
  auto first = m_root->FindComponent<Label>("FirstKillLabel");
  first->SetText(TextLayout::Literal(city->firstKillName));
  first->Owner()->SetActive(!city->firstKillName.IsEmpty());
  m_root->Find("WinGo")->SetActive(city->cityInfo == City::Conquered);
  m_root->Find("AttackGo")->SetActive(city->cityInfo == City::Attacked);
  if (m_glow) m_glow->SetActive(city->cityInfo == City::Open);
  auto progress = m_root->FindComponent<Slider>("planSlider");
  progress->Owner()->SetActive(city->cityInfo == City::Attacked || city->cityInfo == City::Open);
  // The casts matter: 3 of 12 stages gives 0.25, while whole numbers would give 0. A city without
  // stages gets 0 instead of a division by zero.
  progress->SetValue(city->maxValue ? static_cast<float>(city->nowValue) / static_cast<float>(city->maxValue)
                                    : 0);
  Widgets::SetText(progress->Owner(), "descLabel", Str(city->nowValue, "/", city->maxValue));

  auto has = [&](int state) { return city->childBattleTypes.Contains(state); };
  bool isReady = has(BreakoutResult::Won);
  auto box = m_root->FindComponent<Sprite>("RewardBox");
  // One won stage is enough for the ready chest, so {Won, Lost} shows box2_2. Without a won stage,
  // one that is lost or not fought gives box2. With none of the three, an empty list included, it
  // is box2_1.
  box->SetSpriteName(isReady                                                       ? "box2_2"
                     : has(BreakoutResult::NotFought) || has(BreakoutResult::Lost) ? "box2"
                                                                                   : "box2_1");
  box->Owner()->Get<Tweener>()->SetEnabled(isReady);
  // Puts the size back to normal, so that no scale from a tween that ran while the chest was ready
  // stays on it.
  if (!isReady) box->Owner()->SetLocalScale({1, 1, 1});
  box->Owner()->Find("FX_Effect")->SetActive(isReady);
  auto plot = m_root->Find("PlotGo");
  plot->SetActive(city->isPlot);
  plot->Find("Hint")->SetActive(city->plotRewardType == BreakoutResult::Ready);
}

// --- The map.

BarbarianbreakoutSysUI::BarbarianbreakoutSysUI(Ref<IBarbarianbreakout> callBack)
    : UIBase("BarbarianbreakoutSys/BarbarianbreakoutSys"), m_CallBack(callBack) {
  constexpr std::pair<const char*, Btn> buttons[] = {
      {"Btn_Back", Btn::Back},     {"Btn_MemberPlan", Btn::Memberplan}, {"Btn_Rank", Btn::Rank},
      {"Btn_Reward", Btn::Reward}, {"Btn_Report", Btn::Report},         {"Btn_Preview", Btn::Preview},
      {"Btn_Left", Btn::left},     {"Btn_Right", Btn::Right},           {"Btn_Refresh", Btn::Refresh},
      {"Btn_Rule", Btn::Rule}};
  // The handlers outlive the loop, so each keeps its own copy of the button's type. Names that the
  // prefab lacks are skipped.
  for (auto [name, type] : buttons) {
    if (m_root->Find(name))
      AddBtnMsg(m_root, name, {this, [=, type = type] { callBack->BtnListClick(type); }});
  }
  // Plates start hidden and only BarbarianCityUI::ShowUI turns them on, so those without a city
  // stay out of sight.
  for (const auto& plate : m_root->Find("Citys")->Children()) plate->SetActive(false);
}

void BarbarianbreakoutSysUI::ShowUI(Ref<BarbarianData> data) {
  auto cities = data->cityDataList;
  // The plates are kept as long as their number equals that of the cities, and then only their
  // contents change. Any other number, or an empty list, makes them anew.
  if (!m_cityUIList.Count() || m_cityUIList.Count() != cities.Count()) {
    m_cityUIList.Clear();
    auto glows = Glows();
    auto plates = m_root->Find("Citys")->Children();
    // The shortest of the three lists sets the limit, since each plate needs an entry in all of
    // them: 12 plates, 10 cities and 9 glows make 9.
    for (int i = 0; i < std::min({plates.Count(), cities.Count(), glows.Count()}); ++i) {
      // The scene counts its points from 1, so index 0 looks for CityPoint1. A point that isn't
      // found is allowed: the plate then can't follow anything, but its own buttons work.
      auto place = World::FindActive(Str("CityPoint", i + 1));
      m_cityUIList.Add(New<BarbarianCityUI>(plates[i], m_CallBack, place, glows[i]));
    }
  }
  for (int i = 0; i < m_cityUIList.Count(); ++i) m_cityUIList[i]->ShowUI(cities[i]);
  m_root->FindComponent<Grid>("Cards")->Reposition();
}

void BarbarianbreakoutSysUI::ShowCardsUI(const List<Ref<EnemySquadMemberData>>& cards, int atkType) {
  // The team's number is its distance from the first team's form, plus one: TEAM_1 gives 1. It is
  // only put into the text when atkType is at least 1.
  int team = GameClient::getSouthArmyForm() - GameClient::EArmyForm_South_TEAM_1 + 1;
  // "No team is attacking", "Team {0} is attacking"
  Widgets::SetText(m_root, "BattleingLabel", atkType < 1 ? Lang(170) : Lang(169, {team}));
  Widgets::Show(m_root, "Sprite_TeamBg", cards.Count() > 0);
  auto row = m_root->Find("Cards");
  // Heads are kept and used again. Going up to the larger count also hides those left over: 3
  // cards after 5 fill three heads and hide two, while 5 after 3 add two. A head is added just
  // when i reaches the end, so the index is valid in the line that follows.
  for (int i = 0; i < std::max(cards.Count(), m_memberUIList.Count()); ++i) {
    if (i == m_memberUIList.Count()) m_memberUIList.Add(New<EnemySquadMemberUI>(row, scaleOfHead));
    i < cards.Count() ? m_memberUIList[i]->SetData(cards[i]) : m_memberUIList[i]->Hide();
  }
  row->Get<Grid>()->Reposition();
}

void BarbarianbreakoutSysUI::Destroy() {
  m_cityUIList.Clear();
  // The city panel holds a figure and a stage that it made without naming a parent, so it is told
  // to remove them itself before the base class takes the screen down.
  if (m_cityInfo) m_cityInfo->OnDestroy();
  UIBase::Destroy();
}

// --- Panels. One that was closed is made anew.

template <class Panel, class... Args>
Panel& BarbarianbreakoutSysUI::Open(Ref<Panel>& panel, const char* path, Args... args) {
  // A closed panel is still referenced here but has no root, which is how it is told from an open
  // one. An open panel is used again, and the arguments then go unused.
  if (!panel || !panel->GetRoot())
    panel = New<Panel>(PubMethod::GetInstanceGObyPath(Str("BarbarianbreakoutSys/", path), m_root), args...);
  m_opened = panel->GetRoot();
  return *panel;
}

Ref<GameObject> BarbarianbreakoutSysUI::OpenCityInfoPanel() {
  return Open(m_cityInfo, "CityInfoPanel", m_CallBack).GetRoot();
}
Ref<GameObject> BarbarianbreakoutSysUI::OpenBoxRewardPanel() {
  return Open(m_cityBox, "BoxRewardPanel", true, m_CallBack).GetRoot();
}
Ref<GameObject> BarbarianbreakoutSysUI::OpenWantedRewardPanel() {
  return Open(m_wanted, "RewardPanel", false, m_CallBack).GetRoot();
}
// Report and preview share a prefab and a class but are kept apart, so that CloseCityPanels can
// close the report and leave the preview open.
Ref<GameObject> BarbarianbreakoutSysUI::OpenReportPanel() {
  return Open(m_report, "PreviewPanel").GetRoot();
}
// Needs OpenCityInfoPanel before it: the panel must exist and still have its root. The same holds
// for the box, wanted and report panels below with their own openers.
void BarbarianbreakoutSysUI::ShowCityInfoPanel(Ref<City> city) {
  m_cityInfo->Show(city);
}
void BarbarianbreakoutSysUI::ShowBoxRewardPanel(const RewardRows& rows, int cityID) {
  m_cityBox->ShowBoxRewardUI(rows, cityID);
}
void BarbarianbreakoutSysUI::ShowWantedRewardPanel(const RewardRows& rows) {
  m_wanted->ShowWanteUI(rows);
}
void BarbarianbreakoutSysUI::ShowReportPanel(List<Ref<ReportCityData>> data) {
  m_report->ShowReportItemUI(data);
}

// This one and the two below open and fill in one step, so they can be called at any time.
void BarbarianbreakoutSysUI::ShowPlotInfoPanel(Ref<City> city) {
  Open(m_plotInfo, "PlotInfoPanel", m_CallBack).Show(city);
}
void BarbarianbreakoutSysUI::ShowMemberPlanPanel(const List<Ref<MemberPlanItemData>>& members) {
  Open(m_memberPlan, "RewardPanel", false, m_CallBack).ShowMemberPlanUI(members);
}
void BarbarianbreakoutSysUI::ShowRewardPreviewPanel(List<Ref<RewardPreviewData>> data) {
  Open(m_preview, "PreviewPanel").ShowPreviewUI(data);
}

bool BarbarianbreakoutSysUI::CloseCityPanels() {
  bool wasOpen = false;
  auto close = [&](const auto& panel) {
    // A panel that was never made or is closed already doesn't count as open.
    if (!panel || !panel->GetRoot()) return;
    wasOpen = true;
    panel->OnDestroy();
  };
  close(m_cityInfo);
  close(m_plotInfo);
  close(m_cityBox);
  close(m_report);
  return wasOpen;
}
