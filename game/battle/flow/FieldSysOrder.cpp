// Who acts when: the column at the left, and the heroes' speeds.

#include "abi/BattleEnums.h"
#include "abi/HeroRecords.h"
#include "engine/base/SortBy.h"
#include "game/battle/flow/FieldSys.h"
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

// The fastest first, then the lower number. The dead have no turn.
List<std::pair<int, double>> FieldSys::GetSortSpeedList(const List<int>& heroList) const {
  using Speed = std::pair<int, double>;
  auto speeds = List<Speed>::New();
  for (int id : heroList) {
    auto hero = m_battleCharactorMgr->GetHero(id);
    if (!hero || hero->GetIsDead()) continue;
    double speed = 0;
    getUnitProp(id, "speed_", speed);
    speeds.Add({id, speed});
  }
  // Speed is negated to put the highest first. With 7 at 120, 3 at 95 and 5 at 120, the order is
  // 5, 7, 3.
  SortBy(speeds, [](const Speed& speed) { return std::tuple(-speed.second, speed.first); });
  return speeds;
}

void FieldSys::CheckAttackSpeed() {
  auto own = m_battleCharactorMgr->GetMyTeamHeroIdList();
  m_battleUIMgr->SetHeroSpeed(GetSortSpeedList(own));
  // Only scene types up to PVP in the enum's order also show the speeds of the other side.
  if (SceneType() > ESceneType_PVP) return;
  auto others = m_battleCharactorMgr->GetHeroIDList().FindAll([&](int id) { return !own.Contains(id); });
  m_battleUIMgr->SetHeroSpeed(GetSortSpeedList(others));
}

Ref<LeftBoxUIData> FieldSys::GetLeftBoxData(const Ref<GameClientUnit>& clientUnit) const {
  constexpr int hasNoTurn = 2;
  static const Map<int, Text> marks = {{3, "character_1"}, {4, "character_2"}, {5, "character_0"}};
  // The answer 2 gives no box at all, 3 to 5 choose a mark, and any other value leaves the box
  // unmarked.
  int skips = isSkipUnitRound(clientUnit->unit_id_);
  if (skips == hasNoTurn) return nullptr;
  auto box = New<LeftBoxUIData>();
  box->Id = clientUnit->unit_id_;
  box->MyTeam = clientUnit->corps_id_ == VornCore::GetIntance()->GetDataMgr()->m_localTeamID;
  box->HeadIcon = clientUnit->card_data_->cardIcon_;
  box->HeadAtlas =
      PubMethod::GetAtlasByAtlasName(clientUnit->card_data_->atlasName_, clientUnit->dead_flag_ != 0);
  box->StateIcon = marks.Find(skips, "");
  return box;
}

// Who acts, then who waits.
List<Ref<LeftBoxUIData>> FieldSys::GetLeftBoxes() const {
  auto boxes = List<Ref<LeftBoxUIData>>::New();
  for (auto unit : game_client_->round_units_) {
    // Units without a turn are left out, so an index into the result is not an index into
    // round_units_.
    if (auto box = GetLeftBoxData(unit)) boxes.Add(box);
  }
  return boxes;
}

void FieldSys::ResetLeftBox(bool showOpen, bool setwidth) {
  if (!m_battleUIMgr) return;
  m_battleUIMgr->ShowLeftPanel(m_showLeftPanel);
  m_battleUIMgr->OpenLeft(m_openLeftPanel, !m_finishSkillSelect);
  auto waiting = GetLeftBoxes();
  // The first box is whoever acts now and is shown apart from those who wait. A closed panel keeps
  // only him.
  auto current = waiting.Count() ? waiting.First() : nullptr;
  if (current) waiting.RemoveAt(0);
  if (!m_openLeftPanel) waiting.Clear();
  m_battleUIMgr->SetLeftBoxData(waiting, current, showOpen, setwidth);
}

// One unit moves to another place among those who wait, or out of the round.
void FieldSys::MoveSpeedUnit(int mov_unit, std::uint8_t mov_up) {
  constexpr std::uint8_t leaves = 2;
  if (!m_battleUIMgr) return;
  auto boxes = GetLeftBoxes();
  int at = mov_up == leaves ? -1 : boxes.FindIndex([=](const auto& box) { return box->Id == mov_unit; });
  // The boxes include the one who acts at 0, while the HUD counts only those who wait, hence one
  // less: place 3 becomes 2. The one who acts, a unit not found and one that leaves all end at -1.
  int from = m_battleUIMgr->GetNowUnitIndex(mov_unit), to = std::max(at - 1, -1);
  // With nothing to move on screen the column is just rebuilt; otherwise the rebuild waits until
  // the movement is done.
  if (!m_openLeftPanel || from == to) return RefreshOrder();
  m_battleUIMgr->MoveSpeedBox(from, to, to < 0 ? nullptr : boxes[at], {this, &FieldSys::RefreshOrder});
}

// --- Rounds in which the player chooses for all heroes first.

void FieldSys::HandlePrepareSkillOKCmd(int cur_unit_id, int next_unit_id) {
  if (!m_battleUIMgr) return;
  m_battleUIMgr->ShowWaiting(m_battleCharactorMgr->GetMyTeamHeroIdList(), false);
  if (m_battleCharactorMgr->GetHero(next_unit_id)) m_battleUIMgr->ShowWaiting(next_unit_id, true);
  // This comes before ResetLeftBox, which hands the flag to the HUD, and the indices below are
  // read from the column it has rebuilt.
  m_finishSkillSelect = false;
  ResetLeftBox(false, false);
  bool isCurrent = next_unit_id == m_battleUIMgr->GetCurUnitId();
  int index = m_battleUIMgr->GetNowUnitIndex(next_unit_id);
  // If the next unit neither waits in the column nor acts now, the selection falls back to the
  // place of the current one.
  if (index < 0 && !isCurrent) index = m_battleUIMgr->GetNowUnitIndex(cur_unit_id);
  m_battleUIMgr->ShowSelectBox(index, isCurrent);
}

void FieldSys::HandleRoundActionOKCmd() {
  // The flag and the target are reset even without a HUD, since they belong to the battle and not
  // to its display.
  m_finishSkillSelect = true;
  ClearTarget();
  if (!m_battleUIMgr) return;
  m_battleUIMgr->ShowWaiting(m_battleCharactorMgr->GetMyTeamHeroIdList(), false);
  m_battleUIMgr->SetRemainAttackTime(0);
  m_battleUIMgr->ShowWaitForOpposite(false);
  m_battleUIMgr->HideHeroSpeed();
  m_battleUIMgr->EnableSpeedScrollView(false);
  m_battleUIMgr->HideAllSelectBox();
}

void FieldSys::SetLeftPanel() {
  m_openLeftPanel = !m_openLeftPanel;
  RefreshOrder();
  // Once the choosing is over, scrolling stays off, even if the panel is opened again.
  if (m_finishSkillSelect && m_battleUIMgr) m_battleUIMgr->EnableSpeedScrollView(false);
}
