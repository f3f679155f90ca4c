/*
 * Shows the damage of each unit in two lists, the local team's and the opponent's, with numbers
 * and bars that count up together. SetStatistics splits the units, finds the highest damage of
 * both teams and has Fill hand it to the rows, so that bars can be compared across the two sides.
 * Enable then sets the rows back to zero, and Update makes them grow with the time it is given.
 */
#include "game/battle/results/AfterStatistics.h"

#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "game/battle/flow/VNFormationMap.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/native/config/BattleData.h"
#include "game/native/model/DamageShowInfos.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/NormalCardHeadUI.h"

using namespace VNCommonFunc;
using Units = List<Ref<GameClientDamageInfo>>;

AfterStatisticsHero::AfterStatisticsHero(Ref<GameObject> panel)
    : m_panel(panel),
      m_cardHead(New<NormalCardHeadUI>(panel->Find("HeroHead"))),
      m_damageLabel(GetComponentByName<Label>(panel, "DamageLabel")),
      m_damageSlider(GetComponentByName<Slider>(panel, "DamageSlider")) {}

void AfterStatisticsHero::SetHero(Ref<GameClientDamageInfo> damage, int maxDamage) {
  constexpr int unknownRank = 255;
  m_damage = damage->damage_;
  // Update divides by this, so it stays at least 1 even when no unit has done damage.
  m_maxDamage = std::max(maxDamage, 1);
  // A rank of 255 and one below 1 both come out as quality 1.
  int quality = damage->official_rank_ == unknownRank ? 1 : std::max<int>(damage->official_rank_, 1);
  auto head =
      PubMethod::GetNormalCardHeadData(damage->card_data_, damage->star_level_, quality, damage->card_level_);
  head->CardName = PubMethod::GetNameInBattle(*damage->card_data_, damage->corps_id_);
  if (auto player = GameClient::getPvpPlayersReplay(damage->corps_id_))
    PubMethod::InTeamOf(player->playerName_, head, player->headIcon_id_);
  m_cardHead->SetData(head, true);
  if (!damage->card_level_)
    Widgets::SetText(m_panel->Find("HeroHead"), "Label_Level", "");  // of others' heroes
}

void AfterStatisticsHero::ResetHero(double time) {
  m_startTime = time;
  m_damageLabel->SetText("0");
  m_damageSlider->SetValue(0);
}

void AfterStatisticsHero::Update(double time) {
  if (m_startTime < 0) m_startTime = time;
  // The rows climb at one common rate, the highest damage in one second, and each stops at its
  // own: with a maximum of 2000, a unit of 500 stops after 0.25 seconds with its bar a quarter
  // full.
  double shown = std::min(Clamp01(static_cast<float>(time - m_startTime)) * static_cast<double>(m_maxDamage),
                          static_cast<double>(m_damage));
  m_damageLabel->SetText(ToText(static_cast<int>(shown)));
  m_damageSlider->SetValue(static_cast<float>(shown / m_maxDamage));
}

AfterStatistics::AfterStatistics(Ref<GameObject> panel, Callback<> close) : m_panel(panel) {
  for (Team* team : {&m_mine, &m_opponent}) team->list = panel->Find(team->box)->Find("Heros");
  for (const char* button : {"Background", "Sprite_CloseBtn"})
    AddBtnMsg(panel, button, {this, [=] { close(); }});
}

void AfterStatistics::SetStatistics(Map<int, Ref<GameClientDamageInfo>> damageShow) {
  auto mine = Units::New(), opponent = Units::New();
  int maxDamage = 0;
  int localTeam = VornCore::GetInstance()->GetDataMgr()->m_localTeamID;
  for (auto unit : damageShow.Values()) {
    bool isMine = VNFormationTools::GetTeamIdx(unit->corps_id_) == localTeam;
    (isMine ? mine : opponent).Add(unit);
    maxDamage = std::max(maxDamage, unit->damage_);
  }
  // Filling waits for the end of the loop, as the maximum is not known before; Enable comes last
  // so that rows just made are reset as well.
  Fill(m_mine, mine, maxDamage);
  Fill(m_opponent, opponent, maxDamage);
  Enable(true);
}

void AfterStatistics::Fill(Team& team, const Units& units, int maxDamage) {
  // Rows are made only when there are too few, and are kept for later; those left over are hidden
  // below.
  while (team.heros.Count() < units.Count())
    team.heros.Add(New<AfterStatisticsHero>(PubMethod::GetInstanceGObyPath(team.row, team.list)));
  auto order = Units::New();
  // Two passes put the leaders first and keep the order within each group.
  for (bool leaders : {true, false}) {
    for (auto unit : units) {
      if (unit->is_leader_ == leaders) order.Add(unit);
    }
  }
  for (int i = 0; i < team.heros.Count(); ++i) {
    team.heros[i]->Enable(i < order.Count());
    if (i < order.Count()) team.heros[i]->SetHero(order[i], maxDamage);
  }
  team.list->Get<Grid>()->Reposition();
  team.list->Get<ScrollView>()->ResetPosition();
}

void AfterStatistics::Enable(bool enable) {
  m_panel->SetActive(enable);
  // Rows go back to zero on hiding as well as on showing. They restart from the time of the last
  // Update, since no time is passed in here.
  for (Team* team : {&m_mine, &m_opponent}) {
    for (auto hero : team->heros) hero->ResetHero(m_time);
  }
}

void AfterStatistics::Update(double time) {
  m_time = time;
  for (Team* team : {&m_mine, &m_opponent}) {
    for (auto hero : team->heros) hero->Update(time);
  }
}
