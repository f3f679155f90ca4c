/*
 * Draws the choice of heroes and hands touches to m_callBack, leaving the decisions to it. The
 * constructor finds the panels, binds the buttons and ends hidden; after that the owner pushes in
 * lists, texts and button states. Only the coin runs on its own: FlipTheCoin sets timers that
 * share m_flipGo, and StopCoin ends them. Destory stops the coin before the objects go, and leaves
 * m_root null.
 */
#include "game/pvp/liveduels/PVPHeroChooseSysUI.h"

#include "engine/draw/Theme.h"
#include "engine/stage/Particles.h"
#include "engine/ui/Afterthought.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "game/battle/formation/HeroTypeBtn.h"
#include "game/battle/formation/MineHeroPanel.h"
#include "game/core/VornCore.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UsableButton.h"

using VNCommonFunc::AddBtnMsg;
using Widgets::SetSprite;
using Widgets::SetText;

static const Theme::Names choiceNames{{"xianshou1", "=先手"}, {"xianshou2", "=後手"}};

// --- The player's heroes.

AllHeroPanel::AllHeroPanel(Ref<GameObject> list, Ref<IFormationBaseInterface> callBack)
    : m_list(list), m_callBack(callBack) {}

void AllHeroPanel::SetCardInfo(List<Ref<FormationHeroInfoData>> heroes, bool resetPosition) {
  auto click = [this](int card) { m_callBack->ClickHero(card); };
  FormationHeroInListUI::Fill(m_rows, m_list, heroes, {this, click});
  m_list->Get<Layout>()->Reposition();
  // After Reposition, so that the list is scrolled with its new rows in place. Without the flag it
  // stays where the player left it.
  if (resetPosition) m_list->Get<ScrollView>()->ResetPosition();
}

// --- The opponent's.

EnemyHeroPanel::EnemyHeroPanel(Ref<GameObject> list) : m_list(list) {
  constexpr int HERO_COUNT = 6;
  // The rows are made once and only refilled later, so their number is fixed here.
  for (int i = 0; i < HERO_COUNT; ++i) {
    auto row = PubMethod::GetInstanceGObyPath("PVPHeroChooseSys/PVPHeroChooseSys_HeroInfo", list);
    row->SetLocalScale({0.8f, 0.8f, 0.8f});
    m_rows.Add(New<FormationHeroInfoUI>(row));
  }
  list->Get<Layout>()->Reposition();
}

void EnemyHeroPanel::SetEnemyHeroInfo(List<Ref<FormationHeroInfoData>> heroes) {
  // Rows without a hero get blank data, which wipes what they showed before: two heroes fill rows
  // 0 and 1 and clear the other four. An empty list clears all, and heroes beyond the sixth aren't
  // shown.
  for (int i = 0; i < m_rows.Count(); ++i)
    m_rows[i]->SetData(i < heroes.Count() ? heroes[i] : New<FormationHeroInfoData>());
}

// --- The screen.

PVPHeroChooseSysUI::PVPHeroChooseSysUI(Ref<GameObject> screen, Ref<IFormationBaseInterface> callBack)
    : m_root(screen),
      m_callBack(callBack),
      m_allPanel(New<AllHeroPanel>(screen->Find("HeroList"), callBack)),
      m_enemyHeroListPanel(New<EnemyHeroPanel>(screen->Find("EnemyList"))),
      m_mineHeroPanel(New<MineHeroPanel>(screen->Find("MineList"), callBack)),
      m_heroTypeBtn(HeroTypeBtn::Below(screen->Find("Options"),
                                       {this, [this](Text name) { m_callBack->SelectCardType(name); }})),
      m_mineFlipPos(screen->Find("Sprite_FlipMine")->LocalPosition()) {
  AddBtnMsg(m_root, "NextBtn", {this, [this] { OnNextStep(); }});
  AddBtnMsg(m_root, "ExitBtn", {this, [this] { OnGiveUp(); }});
  AddBtnMsg(m_root, "Sprite_PanelBg", {this, [this] { m_callBack->ClickCancel(); }});
  AddBtnMsg(m_root, "Button_UpDown", {this, [this] { m_callBack->OnUpDownClick(true); }});
  AddBtnMsg(m_root, "Button_TakeOff", {this, [this] { m_callBack->OnUpDownClick(false); }});
  ShowEnemyTips(false);
  ShowSelectShelter("");
  ShowCoins(false);
  SetNextBtnState(ENextBtnState::Gray);
  SetRemainCount("");
  Enable(false);
}
PVPHeroChooseSysUI::~PVPHeroChooseSysUI() {
  StopCoin();
}

void PVPHeroChooseSysUI::Enable(bool enable) {
  Widgets::SetActive(m_root, enable);
}

void PVPHeroChooseSysUI::Destory() {
  // A second call ends here, since m_root is emptied below as the objects are destroyed.
  if (!m_root) return;
  StopCoin();
  m_mineHeroPanel->Destory();
  m_callBack = nullptr;
  std::exchange(m_root, nullptr)->Destroy();
}

void PVPHeroChooseSysUI::SetHeroPanelInfo(List<Ref<FormationHeroInfoData>> heroes, bool resetPosition) {
  m_allPanel->SetCardInfo(heroes, resetPosition);
}
void PVPHeroChooseSysUI::SetSelectBtns(Text name) {
  for (const auto& button : m_heroTypeBtn) button->SetSelected(name);
}
void PVPHeroChooseSysUI::SetMineHeroInfo(List<Ref<FormationHeroInfoData>> slots, int) {
  m_mineHeroPanel->SetMineHeroInfo(slots);
}
void PVPHeroChooseSysUI::SetEnemyHeroInfo(List<Ref<FormationHeroInfoData>> heroes) {
  m_enemyHeroListPanel->SetEnemyHeroInfo(heroes);
}
void PVPHeroChooseSysUI::ShowQuesttionPanel(bool togetherPick) {
  Widgets::Show(m_root, "Panel_Questtion", togetherPick);
  m_enemyHeroListPanel->Enable(!togetherPick);
}
void PVPHeroChooseSysUI::ShowEnemyTips(bool show) {
  Widgets::Show(m_root, "Label_TipsEnemy", show);
}
void PVPHeroChooseSysUI::ShowSelectShelter(Text why) {
  // An empty text takes the shelter away, a blank one shows it bare, and any other shows it with
  // the text and its background.
  Widgets::Show(m_root, "SelectShelter", !why.IsEmpty());
  if (why.IsEmpty()) return;
  SetText(m_root->Find("SelectShelter"), "Label", why);
  Widgets::Show(m_root, "Sprite_WhyBg", !why.Trim().IsEmpty());
}

// --- Buttons and counts.

void PVPHeroChooseSysUI::EnableUpDownBtn(bool enable) {
  constexpr Vec3 aboveTheButton = {0, 30, 0};
  constexpr float small = 0.8f;
  for (const char* button : {"Button_UpDown", "Button_TakeOff"}) Widgets::Show(m_root, button, enable);
  auto coin = m_root->Find("Sprite_FlipMine");
  // Reckoned from the place kept by the constructor, not from the current one, so enabling twice
  // still lifts the coin by 30 and not by 60.
  coin->SetLocalPosition(enable ? m_mineFlipPos + aboveTheButton : m_mineFlipPos);
  coin->SetLocalScale(enable ? Vec3{small, small, small} : Vec3{1, 1, 1});
}
void PVPHeroChooseSysUI::SetNextBtnState(ENextBtnState state) {
  // Active changes nothing: usability, colour and name stay as they are.
  if (state == ENextBtnState::Active) return;
  bool isNormal = state == ENextBtnState::Normal;
  auto button = m_root->Find("NextBtn");
  SetUsable(button, isNormal);
  auto label = button->FindComponent<Label>("Label");
  label->SetColor(isNormal ? Color::FromBytes(245, 245, 245) : Color::FromBytes(135, 150, 162));
  // This overwrites the name given by NameNextStep, so a name of one's own must be set after the
  // state, as BeginStep does through Redraw.
  label->SetText(Lang(isNormal ? 2790 : 2791));
}
void PVPHeroChooseSysUI::NameNextStep(Text step) {
  SetText(m_root->Find("NextBtn"), "Label", step);
}
void PVPHeroChooseSysUI::SetRemainCount(Text count) {
  SetText(m_root, "remainCount", count);
}
void PVPHeroChooseSysUI::setLeftTime(Text time) {
  SetText(m_root, "TimeLeft", time);
  // The background goes with the text, so an empty time leaves no bare plate.
  Widgets::Show(m_root, "Sprite_TimeBg", !time.IsEmpty());
}

void PVPHeroChooseSysUI::OnNextStep() {
  m_callBack->StartBattle();
}
void PVPHeroChooseSysUI::OnGiveUp() {
  m_callBack->BackToLastSys();
}

// --- Who is first.

void PVPHeroChooseSysUI::SetCoins(bool isFirst) {
  // The two coins show opposite sides, so both follow from the one flag.
  SetSprite(m_root, "Sprite_FlipMine", isFirst ? "xianshou1" : "xianshou2");
  SetSprite(m_root, "Sprite_FlipEnemy", isFirst ? "xianshou2" : "xianshou1");
}
void PVPHeroChooseSysUI::ShowCoins(bool show) {
  for (const char* coin : {"Sprite_FlipMine", "Sprite_FlipEnemy"}) Widgets::Show(m_root, coin, show);
}
void PVPHeroChooseSysUI::ShowTogetherCoin() {
  SetCoins(true);
  ShowCoins(true);
}

// Plays the coin and calls ended when it is over. The animation starts after 0.5 seconds and the
// two coins appear at 1.83. The end comes after the light's delay and duration plus the same 0.5,
// as the animation began that much later: 1.0 and 1.2 give 2.7. Without the light it is 2.5.
void PVPHeroChooseSysUI::FlipTheCoin(bool isFirst, Callback<> ended) {
  constexpr float FLIPDELAY = 0.5f, landed = 1.83f, usual = 2.5f;
  // A flip still under way is dropped, and its ended isn't called any more.
  StopCoin();
  ShowCoins(false);
  SetCoins(isFirst);
  m_flipGo = PubMethod::GetInstanceGObyPath(
      Str("PVPHeroChooseSys/FXU_YingBi", isFirst ? "_Attack" : "_Defend"), m_root);
  // Kept still until the first timer, or the effect would play during the delay.
  Widgets::SetActive(m_flipGo, false);
  auto light = m_flipGo ? m_flipGo->FindComponent<Particles>("FXU_Light10_A") : nullptr;
  float length = light ? light->startDelay + light->duration + FLIPDELAY : usual;
  m_timers[0] = TimerHelper::SetTimer({this, [this] { Widgets::SetActive(m_flipGo, true); }}, FLIPDELAY);
  m_timers[1] = TimerHelper::SetTimer({this, [this] { ShowCoins(true); }}, landed);
  m_timers[2] = TimerHelper::SetTimer({this,
                                       [=, this] {
                                         // The coin is taken away before ended runs, because that
                                         // starts the choice itself.
                                         Destroy(m_flipGo);
                                         ended();
                                       }},
                                      length);
}

void PVPHeroChooseSysUI::StopCoin() {
  // The timers work on m_flipGo and m_root, so they are stopped before the coin is destroyed. This
  // also runs when no coin was ever thrown, as from the destructor.
  for (Timer& timer : m_timers) timer.Stop();
  Destroy(m_flipGo);
}
