/*
 * Runs the panels of the preparation phase: the battlefields to page through, the ranking in
 * liveness, and the chests and buffs that liveness pays for. A press usually sends a request
 * through FamilyWarSys, and the matching handle method redraws the open panels from the values
 * FamilyWarSys then holds. The chest and purchase answers are matched to the press by an index
 * remembered here. The buffs are asked for only after a ranking has come, so their panel depends
 * on two answers in a row. Destroy must run at the end of the phase, since manager and panels hold
 * references to each other.
 */
#include "game/family/towerwar/FamilyWarPrepareMgr.h"

#include "abi/FamilyRecords.h"
#include "abi/FamilyWarRecords.h"
#include "engine/draw/TextLayout.h"
#include "engine/draw/Theme.h"
#include "game/activities/common/TaskRewardsPanel.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/family/towerwar/FamilyWarSys.h"
#include "game/family/towerwar/RankedModel.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/native/GameClientAdapter.h"
#include "game/native/model/FamilyWarSystem.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

// The first name is the title that OnActiveRank gives the ranking dialog; the two strings have to
// stay the same.
static const Theme::Names livenessNames{{"JTDJ_HuoYueDuPaiHangBang", "==活躍度番付"}};

FamilyWarPrepareMgr::FamilyWarPrepareMgr(Back<FamilyWarSys> system) : m_familyWarSys(system) {}

void FamilyWarPrepareMgr::MakePanel() {
  // A panel whose root is gone counts as missing and is built anew, so this may be called before
  // each use.
  if (m_preparePanelUI && m_preparePanelUI->GetRoot()) return;
  auto root = PubMethod::OnScreen("FamilyWar/FamilyWarPreparePanel");
  m_preparePanelUI = New<FamilyWarPreparePanelUI>(root, Ref<FamilyWarPrepareMgr>(this));
}

void FamilyWarPrepareMgr::ShowEmptyPanel() {
  MakePanel();
  m_preparePanelUI->ShowEmpty(true);
}

void FamilyWarPrepareMgr::ShowPreparePanel() {
  MakePanel();
  m_preparePanelUI->ShowEmpty(false);
  // The list has to be there before PlaceOf searches it, and the cards before SetCur and Select
  // touch them. Without a current battlefield the last selected index stays.
  m_familyWarBattleDataList = FamilyWarSys::GetFamilyWarBattleDataList();
  if (auto current = m_familyWarSys->GetCurFamilyWarBattleData()) m_curSelectIndex = PlaceOf(current->id);
  m_preparePanelUI->SetBattleList(m_familyWarBattleDataList);
  m_preparePanelUI->SetCur(m_curSelectIndex);
  Select(m_curSelectIndex);
  FamilyWarSys::SendLivenessToplistReq();
}

void FamilyWarPrepareMgr::Destroy() {
  // Each member is emptied before its panel is destroyed, so a second call, or one that comes back
  // in meanwhile, finds nothing left to destroy.
  if (auto panel = std::exchange(m_preparePanelUI, nullptr)) panel->Destroy();
  if (auto ranking = std::exchange(m_rankingDialogUI, nullptr)) ranking->Destroy();
  if (auto buffs = std::exchange(m_familyWarBattleBuffPanelUI, nullptr)) buffs->Destroy();
  if (auto preview = std::exchange(m_taskRewardsPanel, nullptr)) preview->Destroy();
  m_familyWarBattleDataList = m_familyWarBattleDataList.New();
  m_familyWarActiveBoxDataList = nullptr;
  m_familyWarBattleBuffItemDataList = nullptr;
}

// --- Battlefields.

int FamilyWarPrepareMgr::PlaceOf(int battleId) const {
  // An unknown id falls back to the last battlefield: with four of them it gives 3. With an empty
  // list it gives 0, which Select then refuses.
  int place = m_familyWarBattleDataList.FindIndex(
      [=](const Ref<FamilyWarBattleData>& battlefield) { return battlefield->id == battleId; });
  return place >= 0 ? place : std::max(m_familyWarBattleDataList.Count() - 1, 0);
}

void FamilyWarPrepareMgr::Select(int index) {
  // The arrows pass the current index plus or minus one unchecked, so this test is what stops them
  // at both ends.
  if (index < 0 || index >= m_familyWarBattleDataList.Count()) return;
  m_curSelectIndex = index;
  m_preparePanelUI->ChangeBattleListSelect(index, m_familyWarBattleDataList[index]);
}

void FamilyWarPrepareMgr::OnBack() {
  PubMethod::NormalBackToLastSysCall();
}
void FamilyWarPrepareMgr::OnBadgeExchange() {
  m_familyWarSys->ShowBadgeExchangePanel();
}
void FamilyWarPrepareMgr::OnQuestion() {
  m_familyWarSys->ShowQuestionDialog();
}
void FamilyWarPrepareMgr::OnPressBattleQuestion() {
  if (!m_preparePanelUI) return;
  auto helps = VNLocalDataManager::GetLocalDataMap<NPCWordInstruction>();
  m_preparePanelUI->ShowBattleQuestionTips(
      helps ? helps->GetText(FamilyWarSys::NPCWORDINSTRUCTION_LIVENESSQUESTION) : Text(""));
}

// --- The ranking of the families.

void FamilyWarPrepareMgr::OnActiveRank() {
  // The answer arrives in handleFamilyWar_ToplistGet, which fills the dialog only while it is
  // enabled. Until then the dialog shows what it had before.
  FamilyWarSys::SendLivenessToplistReq();
  if (!m_rankingDialogUI) {
    m_rankingDialogUI = New<RankingDialogUI>(this, nullptr, nullptr);
    m_rankingDialogUI->SetTitle("JTDJ_HuoYueDuPaiHangBang");
    // "Rank", "Family", "Battlefield", "Liveness"
    m_rankingDialogUI->SetRankingListTitle({Lang(1030), Lang(1031), Lang(1032), Lang(1033)});
  }
  m_rankingDialogUI->Enable(true);
}

void FamilyWarPrepareMgr::OnExit() {
  m_rankingDialogUI->Enable(false);
}

// The first in liveness meets the second, and so on; the last one without a neighbour the one before.
Text FamilyWarPrepareMgr::RivalAt(int place) const {
  auto find = [&](int rank) {
    return m_familyWarSys->livenessTopList.Find(
        [=](const Ref<LivenessToplistDetail>& entry) { return entry->tCurRank == rank; });
  };
  // Places count from 0, so even ones look one further and odd ones one back: 0 meets 1, 2 meets
  // 3. With five families, place 4 finds no 5 and takes 3. A family alone at place 0 looks for 1
  // and then -1, finds neither, and gets an empty name.
  auto rival = find(place % 2 ? place - 1 : place + 1);
  if (!rival) rival = find(place - 1);
  return rival ? rival->ArmyName : Text("");
}

// One answer serves three users: the open ranking dialog, a waiting request for the buffs, and the
// preparation panel. Each is checked by itself, as any of them may be absent.
void FamilyWarPrepareMgr::handleFamilyWar_ToplistGet() {
  if (m_rankingDialogUI && m_rankingDialogUI->IsEnabled()) RefreshRanking();
  // Reading and clearing the flag in one step sends one buff request for a press of the buff
  // button, not one for each later ranking.
  if (std::exchange(m_needSendBuffReq, false)) FamilyWarSys::SendBufferReq();
  if (!m_preparePanelUI) return;
  int place = m_familyWarSys->livenessRank;
  // The place counts from 0 here as in the table, and is raised by one just for the text below.
  // Without a row for the place the marker stays on its card.
  if (auto row = FamilyWarSystem::getFamilyWar_ToplistConf(place))
    m_preparePanelUI->SetCur(PlaceOf(row->BattleField));
  // "Liveness of the family: {0} (rank {1})\nThe wars are on..."
  m_preparePanelUI->SetDesc(
      Lang(1029, {m_familyWarSys->livenessTotal, place + 1, TextLayout::Literal(RivalAt(place))}));
}

// The caller must have made the dialog, as it is used here unchecked. The own row is built from
// the totals in FamilyWarSys, not looked up in the list, so it is filled even when the family is
// not among the entries.
void FamilyWarPrepareMgr::RefreshRanking() {
  auto family = game_client_->family_data_;
  Text ownName = family ? family->family_name_ : Text("");
  auto battlefield = m_familyWarSys->GetCurFamilyWarBattleData();
  auto own = New<RankingDialogItemData>();
  own->isMyself = true;
  own->rank = m_familyWarSys->livenessRank + 1;
  own->otherInfoList = {ownName, battlefield ? battlefield->battleName : Text(""),
                        Str(m_familyWarSys->livenessTotal)};
  m_rankingDialogUI->SetMyRankingInfo(own);
  Ref<PlayerModelInfoData> first;
  Text name;
  auto rows = List<Ref<RankingDialogItemData>>::New();
  for (const Ref<LivenessToplistDetail>& entry : m_familyWarSys->livenessTopList) {
    auto place = FamilyWarSystem::getFamilyWar_ToplistConf(entry->tCurRank);
    auto row = New<RankingDialogItemData>();
    // Entries are told apart by the family's name, so the own one is marked by comparing it.
    row->isMyself = entry->ArmyName == ownName;
    row->rank = entry->tCurRank + 1;
    row->otherInfoList = {entry->ArmyName, place ? place->BattleFieldName : Text(""),
                          Str(entry->tCurLiveness)};
    rows.Add(row);
    // Place 0 is the leader, whose model and name stand beside the list. If no entry has that
    // place, both are passed on empty.
    if (!entry->tCurRank) first = ModelOfRanked(*entry), name = entry->ArmyName;
  }
  m_rankingDialogUI->SetModel(first, name);
  m_rankingDialogUI->SetRankingList(rows);
}

// --- Chests and strength. The panel is filled once both answers have come.

void FamilyWarPrepareMgr::OnBattleBuff() {
  FamilyWarSys::SendLivenessToplistReq();
  // Makes the next ranking answer send the buff request. The texts, chests and buffs are then
  // filled in by handleFamilyWar_LivenessBuffData, which does nothing unless this panel is
  // enabled.
  m_needSendBuffReq = true;
  if (!m_familyWarBattleBuffPanelUI || !m_familyWarBattleBuffPanelUI->GetRoot()) {
    auto root = PubMethod::OnScreen("FamilyWar/FamilyWarBattleBuffPanel");
    m_familyWarBattleBuffPanelUI = New<FamilyWarBattleBuffPanelUI>(root, Ref<FamilyWarPrepareMgr>(this));
    m_familyWarBattleBuffPanelUI->SetDesc(Lang(1034));  // "Spend liveness to make the family stronger for..."
  }
  m_familyWarBattleBuffPanelUI->Enable(true);
  GameClientAdapter::answerAtOnce(2);
}
void FamilyWarPrepareMgr::OnBackFromBuffs() {
  m_familyWarBattleBuffPanelUI->Enable(false);
}

// Each chest takes an equal part of the bar, filled in proportion between the amount of the chest
// before and its own. With chests at 100, 300 and 600 and a liveness of 200, the first is passed,
// the second is half reached, and the bar stands at (1 + 0.5) / 3 = 0.5. The amounts must be in
// ascending order.
float FamilyWarPrepareMgr::GetSliderVaule(int liveness, const List<Ref<FamilyWarActiveBoxData>>& boxes) {
  auto count = static_cast<float>(boxes.Count());
  int before = 0;
  // The step takes the amount of the chest just passed as the new lower bound and then moves on;
  // continue runs it too.
  for (int i = 0; i < boxes.Count(); before = boxes[i++]->activeNum) {
    int needed = boxes[i]->activeNum;
    if (needed < liveness) continue;
    // Two chests with the same amount would divide by zero, so such a part counts as full.
    float part =
        needed > before ? static_cast<float>(liveness - before) / static_cast<float>(needed - before) : 1;
    return (static_cast<float>(i) + part) / count;
  }
  // All chests are passed, so the bar is full; without chests it is empty.
  return boxes.Count() ? 1 : 0;
}

void FamilyWarPrepareMgr::SetBoxStates() {
  for (int i = 0; i < m_familyWarActiveBoxDataList.Count(); ++i) {
    auto box = m_familyWarActiveBoxDataList[i];
    // Each bit of boxState stands for a chest already opened: a value of 5 marks chests 0 and 2.
    // The remainder keeps the shift below the width of the number, beyond which it would be
    // undefined.
    bool isOpened = (static_cast<unsigned>(m_familyWarSys->boxState) >> (i % 32)) & 1U;
    // Too little liveness comes first and closes the chest whatever its bit says.
    box->SetState(m_familyWarSys->livenessTotal < box->activeNum ? EBoxState::Close
                  : isOpened                                     ? EBoxState::Empty
                                                                 : EBoxState::Open);
  }
  if (m_familyWarBattleBuffPanelUI) m_familyWarBattleBuffPanelUI->SetBoxList(m_familyWarActiveBoxDataList);
}

void FamilyWarPrepareMgr::SetBuffLevels() {
  auto levels = m_familyWarSys->buffLevelVal;
  // Buffs and levels are matched by position, and the shorter list ends the loop, so a buff
  // without a level keeps the one it had.
  for (int i = 0; i < m_familyWarBattleBuffItemDataList.Count() && i < levels.Count(); ++i)
    m_familyWarBattleBuffItemDataList[i]->SetBuffLevel(levels[i]);
  m_familyWarBattleBuffPanelUI->SetBuffList(m_familyWarBattleBuffItemDataList);
  m_familyWarBattleBuffPanelUI->SetBuffEnable(IsOfficer());
}

void FamilyWarPrepareMgr::handleFamilyWar_LivenessBuffData() {
  if (!m_familyWarBattleBuffPanelUI || !m_familyWarBattleBuffPanelUI->IsEnabled()) return;
  m_familyWarBattleBuffPanelUI->SetActiveTotal(m_familyWarSys->livenessTotal);
  m_familyWarBattleBuffPanelUI->SetActiveRemain(m_familyWarSys->livenessCur);
  // The chests are built anew for every answer, and before the slider and the states, which both
  // read this list.
  m_familyWarActiveBoxDataList = m_familyWarActiveBoxDataList.New();
  for (int i = 0; i < FamilyWarSystem::getFamilyWar_LivenessTreasureCount(); ++i)
    m_familyWarActiveBoxDataList.Add(
        New<FamilyWarActiveBoxData>(FamilyWarSystem::getFamilyWar_LivenessTreasureConf(i)));
  m_familyWarBattleBuffPanelUI->SetSlider(
      GetSliderVaule(m_familyWarSys->livenessTotal, m_familyWarActiveBoxDataList));
  SetBoxStates();
  m_familyWarBattleBuffItemDataList = m_familyWarBattleBuffItemDataList.New();
  if (auto table = VNLocalDataManager::GetLocalDataMap<FamilyWarBuffDataMap>()) {
    for (const auto& row : table->GetDataList())
      m_familyWarBattleBuffItemDataList.Add(New<FamilyWarBattleBuffItemData>(row));
  }
  SetBuffLevels();
}

void FamilyWarPrepareMgr::OnActiveBox(int index) {
  if (!m_familyWarActiveBoxDataList || index >= m_familyWarActiveBoxDataList.Count()) return;
  auto box = m_familyWarActiveBoxDataList[index];
  if (box->state != EBoxState::Close) {
    // The answer's handler is given no index, so the chest asked for is remembered here.
    m_getLivenessTreasureIndex = index;
    return FamilyWarSys::SendGetLivenessTreasure(index);
  }
  if (!m_taskRewardsPanel)
    m_taskRewardsPanel = New<TaskRewardsPanel>(VornCore::GetInstance()->GetUICameraGO());
  auto preview = New<TaskRewardsPanelData>();
  // What is still missing: a chest at 300 with a total of 200 shows 100.
  preview->actPoint = box->activeNum - m_familyWarSys->livenessTotal;
  preview->rewards = PubMethod::GetItemNormalDataList(box->GetReward());
  m_taskRewardsPanel->ShowTaskRewardsPanel(preview);
}

void FamilyWarPrepareMgr::handleFamilyWar_LivenessTreasure() {
  int index = m_getLivenessTreasureIndex;
  // The list is gone if the phase was destroyed between request and answer.
  if (!m_familyWarActiveBoxDataList || index >= m_familyWarActiveBoxDataList.Count()) return;
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(m_familyWarActiveBoxDataList[index]->GetReward(), false,
                                                  nullptr);
  // Marks the chest as opened on the client at once, so that SetBoxStates shows it empty without a
  // new answer: index 2 adds 4.
  m_familyWarSys->boxState |= static_cast<int>(1U << (index % 32));
  SetBoxStates();
}

// From elders up.
bool FamilyWarPrepareMgr::IsOfficer() {
  // The lower the number, the higher the rank; 0 and everything above 3 is refused, as is a player
  // without a family record.
  constexpr int leader = 1, elder = 3;
  auto member = game_client_->family_player_;
  return member && member->rank_ >= leader && member->rank_ <= elder;
}

void FamilyWarPrepareMgr::OnBuffLvUp(int index) {
  auto buffs = m_familyWarBattleBuffItemDataList;
  // Nothing is sent for a player of too low a rank, before the buffs have been loaded, for an
  // index past the end, or for a buff at its highest level.
  if (!IsOfficer() || !buffs || index >= buffs.Count() || buffs[index]->isMaxLevel) return;
  m_purchaseBuffIndex = index;
  FamilyWarSys::SendPurchaseReq(index);
}

void FamilyWarPrepareMgr::handleFamilyWar_LivenessPurchase(int tCurLevel) {
  auto levels = m_familyWarSys->buffLevelVal;
  // The level is set before the checks on the panel, as SetBuffLevels below draws from the levels
  // and not from the argument.
  if (levels && m_purchaseBuffIndex < levels.Count()) levels[m_purchaseBuffIndex] = tCurLevel;
  if (!m_familyWarBattleBuffPanelUI || !m_familyWarBattleBuffItemDataList) return;
  m_familyWarBattleBuffPanelUI->SetActiveRemain(m_familyWarSys->livenessCur);
  SetBuffLevels();
}
