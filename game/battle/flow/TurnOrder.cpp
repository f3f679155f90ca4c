/*
 * Fills the column that shows who acts and who waits, and the speeds beside it. Each time it is
 * shown, the boxes are made anew from the round's units, so the order is theirs and none is kept
 * here. What is kept is whether the column is shown, whether it is open and whether the choices
 * are made; these also change without a hud, and SetHud passes on the first.
 */
#include "game/battle/flow/TurnOrder.h"

#include "abi/BattleEnums.h"
#include "abi/BattleResults.h"
#include "abi/HeroRecords.h"
#include "engine/base/SortBy.h"
#include "game/battle/heroes/BattleCharactorMgr.h"
#include "game/battle/hud/BattleUIMgr.h"
#include "game/battle/hud/LeftBoxUIData.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/native/config/BattleData.h"
#include "game/native/model/BattleUnits.h"
#include "game/native/model/GameClientUnit.h"
#include "game/ui/pubmethod/Icons.h"

using namespace GameClient;

TurnOrder::TurnOrder(Ref<BattleCharactorMgr> heroes, bool isOpen) : m_heroes(heroes), m_isOpen(isOpen) {}

void TurnOrder::SetHud(Ref<BattleUIMgr> hud) {
  m_hud = hud;
  if (hud) hud->ShowLeftPanel(m_isShown);
}

// --- Speeds.

// The fastest first, then the lower number. The dead have no turn.
static List<std::pair<int, double>> SpeedsOf(BattleCharactorMgr& heroes, const List<int>& ids) {
  using Speed = std::pair<int, double>;
  auto speeds = List<Speed>::New();
  for (int id : ids) {
    auto hero = heroes.GetHero(id);
    if (!hero || hero->GetIsDead()) continue;
    double speed = 0;
    getUnitProp(id, "speed_", speed);
    speeds.Add({id, speed});
  }
  SortBy(speeds, [](const Speed& speed) { return std::tuple(-speed.second, speed.first); });
  return speeds;
}

void TurnOrder::ShowSpeeds(bool ofOthers) {
  auto own = m_heroes->GetMyTeamHeroIdList();
  m_hud->SetHeroSpeed(SpeedsOf(*m_heroes, own));
  if (!ofOthers) return;
  auto others = m_heroes->GetHeroIDList().FindAll([&](int id) { return !own.Contains(id); });
  m_hud->SetHeroSpeed(SpeedsOf(*m_heroes, others));
}

// --- The column.

Ref<LeftBoxUIData> TurnOrder::BoxOf(const Ref<GameClientUnit>& unit) const {
  static const Map<int, Text> marks = {{TurnMark::Stunned, "character_1"},
                                       {TurnMark::Confused, "character_2"},
                                       {TurnMark::Sealed, "character_0"}};
  int skips = isSkipUnitRound(unit->unit_id_);
  // No box at all, and Boxes then skips the unit; a unit with another mark keeps its place.
  if (skips == TurnMark::LeftOut) return nullptr;
  auto box = New<LeftBoxUIData>();
  box->Id = unit->unit_id_;
  box->MyTeam = unit->corps_id_ == VornCore::GetInstance()->GetDataMgr()->m_localTeamID;
  box->HeadIcon = unit->card_data_->cardIcon_;
  box->HeadAtlas = PubMethod::GetAtlasByAtlasName(unit->card_data_->atlasName_, unit->dead_flag_ != 0);
  box->StateIcon = marks.Find(skips, "");
  return box;
}

// Who acts, then who waits.
List<Ref<LeftBoxUIData>> TurnOrder::Boxes() const {
  auto boxes = List<Ref<LeftBoxUIData>>::New();
  for (auto unit : game_client_->round_units_) {
    if (auto box = BoxOf(unit)) boxes.Add(box);
  }
  return boxes;
}

void TurnOrder::Show(bool opens, bool setsWidth) {
  if (!m_hud) return;
  m_hud->ShowLeftPanel(m_isShown);
  m_hud->OpenLeft(m_isOpen, !m_haveChosen);
  auto waiting = Boxes();
  // The first box is who acts, and he is taken out of those who wait. With no boxes there is
  // nobody, and nothing may be removed.
  auto current = waiting.Count() ? waiting.First() : nullptr;
  if (current) waiting.RemoveAt(0);
  // Folded, the column still shows who acts.
  if (!m_isOpen) waiting.Clear();
  m_hud->SetLeftBoxData(waiting, current, opens, setsWidth);
}

void TurnOrder::BeginRound(bool isShown, bool showsOthersSpeeds) {
  // Kept before the hud is asked for, so that one set later starts out right.
  m_isShown = isShown;
  if (!m_hud) return;
  ShowSpeeds(showsOthersSpeeds);
  Show(true, true);
}

void TurnOrder::Toggle() {
  m_isOpen = !m_isOpen;
  Refresh();
  if (m_haveChosen && m_hud) m_hud->EnableSpeedScrollView(false);
}

// One unit moves to another place among those who wait, or out of the round.
void TurnOrder::Move(int unit, std::uint8_t how) {
  if (!m_hud) return;
  auto boxes = Boxes();
  int at = how == TurnMove::Out ? -1 : boxes.FindIndex([=](const auto& box) { return box->Id == unit; });
  // Boxes counts who acts as 0, but the hud counts only those who wait, hence one less: the fourth
  // box is the third who waits, index 2. Both who acts and who is out get -1, and have no box to
  // move to.
  int from = m_hud->GetNowUnitIndex(unit), to = std::max(at - 1, -1);
  // Nothing can be seen moving in a folded column or to the same place, so it is only filled
  // again.
  if (!m_isOpen || from == to) return Refresh();
  m_hud->MoveSpeedBox(from, to, to < 0 ? nullptr : boxes[at], {this, &TurnOrder::Refresh});
}

// --- Rounds in which the player chooses for all heroes first.

void TurnOrder::ChooseNext(int unit, int next) {
  if (!m_hud) return;
  m_hud->ShowWaiting(m_heroes->GetMyTeamHeroIdList(), false);
  // There may be no next hero, and then all the waiting signs stay off.
  if (m_heroes->GetHero(next)) m_hud->ShowWaiting(next, true);
  // Must come before Show, which hands it to the hud.
  m_haveChosen = false;
  Show(false, false);
  bool isCurrent = next == m_hud->GetCurUnitId();
  int index = m_hud->GetNowUnitIndex(next);
  // If the next one is neither waiting in the column nor acting, the mark goes to who has just
  // chosen.
  if (index < 0 && !isCurrent) index = m_hud->GetNowUnitIndex(unit);
  m_hud->ShowSelectBox(index, isCurrent);
}

void TurnOrder::EndChoices() {
  // Also set without a hud, as Toggle and Show ask for it later.
  m_haveChosen = true;
  if (!m_hud) return;
  m_hud->ShowWaiting(m_heroes->GetMyTeamHeroIdList(), false);
  m_hud->SetRemainAttackTime(0);
  m_hud->ShowWaitForOpposite(false);
  m_hud->HideHeroSpeed();
  m_hud->EnableSpeedScrollView(false);
  m_hud->HideAllSelectBox();
}
