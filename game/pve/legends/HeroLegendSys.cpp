/*
 * Runs the ladder of legends: it reads the stages, works out which one is current, and ties the
 * screen to the tower. Opening the system reads the stories, makes the screen and loads the level;
 * the tower then reports its bosses one by one, and each gets its label. Fights, sweeps and chests
 * go out as commands, and their answers come back through the handlers put up in RegisterHandler.
 * A stage's index is its place in m_storyDataList, while m_curStep counts from 1, so the current
 * stage is at m_curStep - 1. Whatever changes the stages must run GoToCurStep before ShowScene,
 * which redraws from those indexes.
 */
#include "game/pve/legends/HeroLegendSys.h"

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/CampaignResults.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "game/core/Changes.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/config/PveData.h"
#include "game/native/events/BattleEvents.h"
#include "game/native/events/HeroEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/model/Player.h"
#include "game/pve/legends/HeroLegendBoxPanels.h"
#include "game/pve/legends/HeroLegendSceneMgr.h"
#include "game/pve/preparation/PrepareSysPara.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/TellAnswer.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/CostMoneyDialog.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;
using Box = HeroLegendBoxUI;

namespace {

// The check reads both towers afresh and uses no state of an open screen.
const RedTip redTip(ELimitSystemType_GeneralStory, &HeroLegendSys::ChekShowRedTips);

// The bar's marks lie evenly, whatever is between them.
float PlaceOnBar(int step) {
  // Seven marks share the bar equally. Step 50 lies halfway between the second mark, 40, and the
  // third, 60, so it gives (2 + 0.5) / 7, about 0.36. Beyond the last mark the bar is full.
  constexpr float marks[] = {20, 40, 60, 80, 100, 150, 250};
  float lower = 0, before = 0;
  for (float mark : marks) {
    if (static_cast<float>(step) <= mark)
      return (before + (static_cast<float>(step) - lower) / (mark - lower)) /
             static_cast<float>(std::size(marks));
    lower = mark;
    ++before;
  }
  return 1;
}
// A short tower fills the bar as well.
float SliderValue(int step, int steps) {
  // Scaled by the place of the last stage: step 20 of 40 gives (1/7) / (2/7) = 0.5. A tower with
  // no stages gives 0 rather than a division by zero.
  return steps > 0 ? PlaceOnBar(step) / PlaceOnBar(steps) : 0;
}

// Merges into the caller's list, so calls for several stages add up in one place.
void AddAll(const HeroLegendSys::Rewards& all, const Ref<FieldReward>& reward) {
  if (!reward) return;
  PubMethod::MergePlayerReward(reward->other_reward_, all);
  PubMethod::MergePlayerReward(reward->ex_other_rewards_, all);
}

}  // namespace

HeroLegendSys::HeroLegendSys() : SubSysBase(ESubSys::HeroFieldSys) {}

// --- The stages, and what may be done with them.

HeroLegendSys::Stories HeroLegendSys::StoriesOf(bool isNightmare) {
  auto stories = Stories::New();
  // Field ids from this number on belong to the nightmare tower, those below it to the normal one.
  // Both scene types are read in either case and only the id decides.
  int nightmares = TruncateToInt(getGlobalVar("GV_NightMareBase"));
  for (int type : {ESceneType_GeneralStory, ESceneType_HardGeneralStory}) {
    auto list = getGeneralStoryList(type);
    for (int i = 0; list && i < list.Count(); ++i) {
      if (!list[i]) continue;
      for (const Story& story : getGStoryFieldList(i, list)) {
        if (story && (story->field_id_ >= nightmares) == isNightmare) stories.Add(story);
      }
    }
  }
  return stories;
}

// A chest that has been opened as often as allowed is Empty whatever the stage's state, since that
// is asked first. With 2 of 3 used it is Open if the stage is beaten and Close if not. A stage
// without a chest is Close.
Box::BoxState HeroLegendSys::GetBoxState(const Story& story) {
  if (!story || story->chest_flag_ != 1) return Box::Close;
  if (story->chest_open_times_ >= story->chest_open_max_) return Box::Empty;
  return story->level_state_ == LegendStage::Beaten ? Box::Open : Box::Close;
}
// One chest that can be opened is enough for Open. Empty needs every stage to be Empty, which also
// holds for an empty list; a single Close among them gives Close.
Box::BoxState HeroLegendSys::GetAllBoxState(const Stories& stories) {
  bool isEmpty = true;
  for (const Story& story : stories) {
    auto state = GetBoxState(story);
    if (state == Box::Open) return Box::Open;
    isEmpty = isEmpty && state == Box::Empty;
  }
  return isEmpty ? Box::Empty : Box::Close;
}
// A negative count of openings marks a free one; GetTimesStr reads it the same way.
bool HeroLegendSys::CheckBoxIsFree(const Story& story) {
  return story && story->chest_flag_ == 1 && story->level_state_ == LegendStage::Beaten &&
         story->chest_open_times_ < 0;
}
// The stage is next in the present run, but its field was won at some time before.
bool HeroLegendSys::CheckCanMopUp(const Story& story) {
  return story && story->level_state_ == LegendStage::Next && fightFieldPassed(story->field_id_);
}
// The story must not be null here, unlike in the checks above.
Text HeroLegendSys::GetTimesStr(const Story& story) {
  if (story->level_state_ != LegendStage::Beaten) return Lang(1580);  // "Not cleared"
  if (story->chest_open_times_ < 0) return Lang(1581);                // "Free"
  return Str(story->chest_open_times_, "/", story->chest_open_max_);
}
bool HeroLegendSys::ChekShowRedTips() {
  for (bool isNightmare : {false, true}) {
    for (const Story& story : StoriesOf(isNightmare)) {
      if (CheckBoxIsFree(story) || CheckCanMopUp(story)) return true;
    }
  }
  return false;
}

int HeroLegendSys::GetCurModePara() const {
  return m_isNightmareMode ? ESceneType_NightmareGeneralStory : ESceneType_GeneralStory;
}
// Null for an index outside the list. The chest methods rely on this, as they pass -1 for all
// chests together.
HeroLegendSys::Story HeroLegendSys::GetSGeneralStoryByIndex(int index) const {
  return index >= 0 && index < m_storyDataList.Count() ? m_storyDataList[index] : nullptr;
}

// The last stage that can be reached, or the first that can't be yet when all before it are beaten.
int HeroLegendSys::CalculateCurStep() const {
  // Looks for the first stage that is NotYet. With Beaten, Next, NotYet it finds index 2, and as
  // the one before isn't beaten the answer is 2, the Next stage. With Beaten, Beaten, NotYet the
  // answer is 3, the locked stage itself. If none is locked the last stage is current, and an
  // empty list gives 0.
  for (int i = 0; i < m_storyDataList.Count(); ++i) {
    if (m_storyDataList[i]->level_state_ != LegendStage::NotYet) continue;
    return i && m_storyDataList[i - 1]->level_state_ != LegendStage::Beaten ? i : i + 1;
  }
  return m_storyDataList.Count();
}

// Leaves m_curStep and the selection alone; GoToCurStep moves those too.
void HeroLegendSys::RefreshStoryData() {
  m_storyDataList = StoriesOf(m_isNightmareMode);
}
void HeroLegendSys::GoToCurStep() {
  RefreshStoryData();
  m_curStep = CalculateCurStep();
  m_curChekcKilledIndex = m_curStep - 1;
  m_selectedIndex = m_curStep - 1;
}

// --- Coming and leaving.

void HeroLegendSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::HandleMopUpNodeEndCmd, &HeroLegendSys::HandleMopUpNodeEndCmd);
  On(ServerEvents::HandleMopGenerlStoryNotify, &HeroLegendSys::HandleMopGenerlStoryNotify);
  On(ServerEvents::handleGeneralStoryOpenChestCmd, &HeroLegendSys::HandleOpenChest);
  On(ServerEvents::HandleResetGeneralState, &HeroLegendSys::HandleResetGeneralState);
}

void HeroLegendSys::EnterSys(double time, Ref<ChangeSysPara> para) {
  VornCore::GetInstance()->GetDataMgr()->GerneralStory = true;
  SubSysBase::EnterSys(time, para);
  if (!m_isNightmareMode.IsAsLeft())
    m_isNightmareMode = para->m_childSysType == ELimitSystemType_NightMareState;
  RefreshStoryData();
  m_curStep = CalculateCurStep();
  // After a battle the selection always jumps to the current stage, as a win has moved it on.
  if (!m_selectedIndex.IsAsLeft() || para->m_lastSys == ESubSys::FIELD) m_selectedIndex = m_curStep - 1;
  auto last = GetSGeneralStoryByIndex(m_storyDataList.Count() - 1);
  bool isAllBeaten = last && last->level_state_ == LegendStage::Beaten;
  // Only a battle has a fall to show: else this may be the other tower, or another day's.
  if (para->m_lastSys != ESubSys::FIELD) m_curChekcKilledIndex = -1;
  // EnableEnemyPlayer shows a fall when this index belongs to a beaten stage. Say it was 4 when a
  // fight began: after a win the current index is 5, but 4 is kept and that boss falls. On other
  // ways in it points at the current stage, or stays at -1, which fits no boss, when the whole
  // tower is beaten.
  if (m_curChekcKilledIndex < 0 && !isAllBeaten) m_curChekcKilledIndex = m_curStep - 1;
  m_ignoreOpenChestCmd = false;
  m_sysUi = New<HeroLegendSysUI>(Ref<IHeroLegendSysCallback>(this));
  m_sysUi->ShowToggle(
      PubMethod::CheckSysOpenWithWarningString(ELimitSystemType_NightMareState, true, true).IsEmpty());
  Follow(m_sysUi->GetRoot(), {this, &HeroLegendSys::Fill});
  m_sceneMgr = New<HeroLegendSceneMgr>();
  // The callbacks are set before LoadScene, since the tower does nothing with a loaded level that
  // has no one to tell.
  m_sceneMgr->OnMoveYCall = {this, &HeroLegendSys::MoveYCall};
  m_sceneMgr->OnLevelLoadedCall = {this, &HeroLegendSys::LevelLoadedCall};
  m_sceneMgr->OnEnableEnemyPlayer = {this, &HeroLegendSys::EnableEnemyPlayer};
  m_sceneMgr->LoadScene(m_isNightmareMode, true);
  VornCore::EnterCheckSys(ELimitSystemType_GeneralStory);
  // How far this tower has been passed, kept for OnMopUp. It is read again only when the mode
  // changes, not after each sweep.
  m_lastMaxPass = getGeneralStoryPassedLayerCount(GetCurModePara());
}

void HeroLegendSys::UpdateSys(double time) {
  SubSysBase::UpdateSys(time);
  if (m_sceneMgr) m_sceneMgr->Update();
}

void HeroLegendSys::ExitSys() {
  // The member is emptied before its object is destroyed, so code that runs meanwhile finds null.
  // The screen goes before the tower for the same reason: the tower's callbacks for a loaded level
  // and a new boss return when m_sysUi is null.
  auto close = [](auto& screen) {
    if (auto old = std::exchange(screen, nullptr)) old->Destroy();
  };
  close(m_boxRewardUi);
  close(m_levelRewardUi);
  close(m_singleBoxUi);
  close(m_allBoxUi);
  close(m_sysUi);
  close(m_sceneMgr);
  SubSysBase::ExitSys();
}

void HeroLegendSys::OnSysBack() {
  VornCore::LeaveCheckSys(ELimitSystemType_GeneralStory);
  PubMethod::NormalBackToLastSysCall();
}

// --- What the screen shows.

void HeroLegendSys::Fill() {
  // Reads the stages again but keeps m_curStep as it is, so callers that follow a change of stage
  // have to move it first.
  RefreshStoryData();
  m_sysUi->RefreshModeUi(m_isNightmareMode);
  RefreshSelect(m_selectedIndex);
  m_sysUi->SetDegree(m_curStep, SliderValue(m_curStep, m_storyDataList.Count()));
  int passed = getGeneralStoryPassedLayerCount(GetCurModePara());
  // "Best: tale {0}"
  m_sysUi->SetMyselfInfo({game_client_->player_->playerName_, passed ? Lang(1582, {passed}) : Text(""),
                          PubMethod::GetBattleFightValue()});
  m_sysUi->ShowMopUpRedTips(static_cast<bool>(m_storyDataList.Find(&CheckCanMopUp)));
  m_sysUi->SetBox(GetAllBoxState(m_storyDataList), static_cast<bool>(m_storyDataList.Find(&CheckBoxIsFree)));
  for (int i = 0; i < m_storyDataList.Count(); ++i) m_sysUi->SetEnemyBox(m_storyDataList[i], i);
}

void HeroLegendSys::RefreshSelect(int index) {
  auto story = GetSGeneralStoryByIndex(index);
  if (!story) return;
  auto session = VornCore::GetInstance()->GetDataMgr();
  m_sysUi->SetRewardList(getGeneralReward(story->field_id_),
                         session->GerneralStory && session->CheckSetDouble(ESceneType_GeneralStory, -1),
                         fightFieldPassed(story->field_id_));
}

void HeroLegendSys::OnSelectEnemy(int index) {
  auto story = GetSGeneralStoryByIndex(index);
  // Beaten stages can't be selected. Locked ones can, and OnChallenge then tells what they need.
  if (!story || story->level_state_ == LegendStage::Beaten) return;
  m_selectedIndex = index;
  RefreshSelect(index);
  m_sysUi->SetSelectFx(index);
  m_sceneMgr->SetSelectFx(index);
}

// --- What the tower tells.

void HeroLegendSys::MoveYCall() {
  // The tower calls this on every move, so names and boxes keep to their figures while the view
  // slides.
  m_sysUi->SetMyselfInfoPos(m_sceneMgr->GetMyselfPos());
  for (int i = 0; i < m_storyDataList.Count(); ++i)
    m_sysUi->SetEnemyInfoPos(m_sceneMgr->GetEnemyPos(i), i, m_sceneMgr->EnemyNeedShow(i));
  m_sysUi->ShowBackToCurStepBtn(m_sceneMgr->ChekcEnemyIsVisible(m_curStep - 1));
}

void HeroLegendSys::LevelLoadedCall() {
  if (!m_sysUi) return;
  // With no stages the selection is -1, so 0 is passed as the middle of the window.
  m_sceneMgr->GenerateEnemy(m_storyDataList, std::max<int>(m_selectedIndex, 0));
  GuideSys::CheckGuide(ESubSys::HeroFieldSys, nullptr, false);
}

void HeroLegendSys::EnableEnemyPlayer(int index) {
  auto story = GetSGeneralStoryByIndex(index);
  if (!story || !m_sysUi) return;
  // The label has to exist before it can be placed or marked by the calls below.
  m_sysUi->GenerateOrSetEnemyInfo(story, index);
  m_sysUi->SetEnemyInfoPos(m_sceneMgr->GetEnemyPos(index), index, m_sceneMgr->EnemyNeedShow(index));
  if (m_curStep == index + 1) m_sysUi->SetEnemyCurStep(index);
  if (index == m_curChekcKilledIndex && story->level_state_ == LegendStage::Beaten) {
    m_sysUi->SetEnemyCurKilledShow(index);
    // Moves on so that the fall is shown once. Otherwise a boss that leaves the view and is made
    // again would fall again.
    ++m_curChekcKilledIndex;
  }
  if (index == m_selectedIndex) m_sysUi->SetSelectFx(index);
}

void HeroLegendSys::OnBackToCurStep() {
  // Not an init move, so the tower makes the stands around the target and drops those it leaves.
  m_sceneMgr->SetCameraPos(m_curStep - 1, false);
}

void HeroLegendSys::OnModeTab(int index) {
  // A tap on the tab that is already chosen would load the same level again.
  if ((index == 1) == m_isNightmareMode) return;
  m_isNightmareMode = index == 1;
  GoToCurStep();
  m_sysUi->ShowCloud();
  Fill();
  // These labels belong to the other tower; new ones come as LevelLoadedCall has its bosses made.
  m_sysUi->HideAllEnemy();
  m_sceneMgr->LoadScene(m_isNightmareMode, false);
  m_lastMaxPass = getGeneralStoryPassedLayerCount(GetCurModePara());
}

// --- Fights and sweeps.

void HeroLegendSys::OnChallenge() {
  auto story = GetSGeneralStoryByIndex(m_selectedIndex);
  if (story && story->level_state_ == LegendStage::NotYet) {
    // Only the part before the first bar is shown: "a|b" gives "a".
    Toast(story->accept_desc_.Split("|")[0]);
  } else if (story && (story->play_count_ < 0 || story->finish_count_ < story->play_count_)) {
    auto scene = getSceneData(story->scene_id_);
    auto field = getFieldData(story->field_id_);
    if (scene && field) {
      VornCore::EnterScene(scene->sceneName_);
      PubMethod::ChangeSys(
          New<PrepareSysPara>(true, scene, field, story->s_desc_, -1, 1, FieldEnterType::HeroField));
    }
  } else if (story) {
    // The last stage has a message of its own, as no further one follows it.
    Toast(m_selectedIndex == m_storyDataList.Count() - 1 ? 1590 : 1591);
  }
  // The guide goes on whether the fight began or a message was shown.
  GuideSys::ExcuteNextGuide();
}

void HeroLegendSys::OnMopUp() {
  // The current stage must lie within what was passed earlier: with 10 passed, a current step of 4
  // may be swept and 11 is refused.
  if (m_lastMaxPass < m_curStep) return Toast(1589);  // "Only tales cleared before can be swept"
  VornCore::HandleGMCmd(Str("generalMopUp ", GetCurModePara()));
  // While this is set HandleOpenChest drops its answers. It is cleared when the sweep's reward
  // window is left, when a price is asked, or on entering again.
  m_ignoreOpenChestCmd = true;
}

void HeroLegendSys::HandleMopGenerlStoryNotify(int cost) {
  // Cleared before asking, so that chest answers are shown again if the player doesn't agree to
  // pay.
  m_ignoreOpenChestCmd = false;
  auto terms = Terms().Take(ECostType_Money, cost);
  // The same method is handed over to be called again, so it comes back here with the same cost.
  // The command goes out only once AskToSpend answers true.
  if (!AskToSpend({"legends", CostMoneyDialog::For(CostMoneyType::CleanOut, terms)}, terms,
                  {this, [=, this] { HandleMopGenerlStoryNotify(cost); }}))
    return;
  VornCore::HandleGMCmd("generalMoneyMopUp");
  m_ignoreOpenChestCmd = true;
}

void HeroLegendSys::HandleMopUpNodeEndCmd(Ref<MopUpReward> reward) {
  // Taken before GoToCurStep overwrites it, as the count below is the difference.
  int before = m_curStep;
  GoToCurStep();
  auto current = GetSGeneralStoryByIndex(m_selectedIndex);
  // Going from step 3 to 8 means 5 stages swept. At the top the step can't pass the last stage, so
  // one is added when that is beaten: from 8 to 10 of 10 gives 2 + 1 = 3.
  m_sweptCount = m_curStep - before + (current && current->level_state_ == LegendStage::Beaten ? 1 : 0);
  auto rewards = Rewards::New();
  if (reward) {
    AddAll(rewards, reward->last_exp_reward_);
    for (const auto& one : reward->other_reward_) AddAll(rewards, one);
  }
  if (!m_levelRewardUi) m_levelRewardUi = New<HeroLegendLevelRewardUI>(Ref<IHeroLegendSysCallback>(this));
  m_levelRewardUi->Enable(true);
  auto session = VornCore::GetInstance()->GetDataMgr();
  m_levelRewardUi->SetData(rewards, Lang(1584, {m_sweptCount}),  // "{0} tales swept"
                           session->CheckSetDouble(ESceneType_GeneralStory, -1),
                           GetAllBoxState(m_storyDataList) == Box::Open);
  ShowScene();
}

// After the stages have changed.
void HeroLegendSys::ShowScene() {
  // The camera goes first, since EnemyNeedShow below depends on the window it moves.
  m_sceneMgr->SetCameraPos(m_selectedIndex, false);
  m_sceneMgr->SetSelectFx(m_selectedIndex);
  Fill();
  for (int i = 0; i < m_storyDataList.Count(); ++i) {
    if (m_sceneMgr->EnemyNeedShow(i)) m_sysUi->GenerateOrSetEnemyInfo(m_storyDataList[i], i);
  }
  // Places the labels, so it has to come after they were made or renewed above.
  MoveYCall();
  m_sysUi->SetSelectFx(m_selectedIndex);
  m_sysUi->SetEnemyCurStep(m_curStep - 1);
}

void HeroLegendSys::OnLevelRewardNext() {
  m_ignoreOpenChestCmd = false;
  m_levelRewardUi->Enable(false);
  if (GetAllBoxState(m_storyDataList) != Box::Open) return;
  // Passed on as the number of stages from the bottom whose chests the window lists.
  int beaten =
      m_storyDataList.FindAll([](auto& tale) { return tale->level_state_ == LegendStage::Beaten; }).Count();
  ShowAllBox(m_boxRewardUi, Lang(1592, {m_sweptCount}), beaten);  // "{0} tales swept: open the chests"
}

void HeroLegendSys::HandleResetGeneralState() {
  // Comes before ShowScene, which takes the selection and the current step from it.
  GoToCurStep();
  // Panels are only hidden and keep their members, so the next opening uses them again. Those
  // never opened are still null.
  auto hide = [](const auto& panel) {
    if (panel) panel->Enable(false);
  };
  hide(m_boxRewardUi);
  hide(m_levelRewardUi);
  hide(m_singleBoxUi);
  hide(m_allBoxUi);
  ShowScene();
}

// --- Chests.

List<Text> HeroLegendSys::GetBottomBtnsCost(int index) const {
  auto story = GetSGeneralStoryByIndex(index);
  auto scene = story ? getSceneData(story->scene_id_) : nullptr;
  auto costs = List<Text>::New();
  for (int count : HeroLegendBoxWindow::counts) {
    int cost = getGeneralStoryOpenChestCost(scene ? scene->sceneName_ : Text("0"),
                                            story ? story->field_id_ : 0, count, GetCurModePara());
    // "Free"
    costs.Add(cost < 1 ? Lang(1583) : Str(CanPay(ECostType_Money, cost) ? "[ffdc5a]" : "[ff9a80]", cost));
  }
  return costs;
}

// The panel must be a member and not a local variable: the reference is kept for opening again
// later and is used after this call has returned.
void HeroLegendSys::ShowAllBox(Ref<HeroLegendAllBoxUI>& panel, Text tips, int count) {
  if (!panel) panel = New<HeroLegendAllBoxUI>(Ref<IHeroLegendSysCallback>(this));
  panel->Enable(true);
  // Runs again on changes, so it reads the stages and prices anew instead of keeping the first
  // ones. It holds the plain pointer to the panel, while the outer reference serves to make or
  // show it.
  auto fill = [=, this, panel = panel.Get()] {
    RefreshStoryData();
    panel->SetStoryData(m_storyDataList, tips, count);
    panel->SetOpening(GetBottomBtnsCost(-1), -1, GetAllBoxState(m_storyDataList) == Box::Open);
  };
  Follow(panel->GetRoot(), {this, fill});
  Visit::OpensAgain(panel->GetRoot(), {this, [=, this, &panel] { ShowAllBox(panel, tips, count); }});
}

void HeroLegendSys::OnShowAllBox() {
  ShowAllBox(m_allBoxUi, "", -1);
}

void HeroLegendSys::OnShowSigleBox(int index) {
  auto story = GetSGeneralStoryByIndex(index);
  if (!story) return;
  if (story->level_state_ != LegendStage::Beaten)
    return Toast(Lang(1588, {index + 1}));  // "Clear tale {0} to open it"
  if (!m_singleBoxUi) m_singleBoxUi = New<HeroLegendSingleBoxUI>(Ref<IHeroLegendSysCallback>(this));
  m_singleBoxUi->Enable(true);
  // Set once here and not in fill, as the list depends only on the field.
  m_singleBoxUi->SetRewardList(getDisplayRewards(story->field_id_));
  auto fill = [=, this] {
    RefreshStoryData();
    // Looked up again by index, because RefreshStoryData has just replaced the list that the outer
    // story came from.
    auto shown = GetSGeneralStoryByIndex(index);
    if (!shown) return;
    m_singleBoxUi->SetStoryData(shown);
    m_singleBoxUi->SetOpening(GetBottomBtnsCost(index), index, GetBoxState(shown) == Box::Open);
  };
  Follow(m_singleBoxUi->GetRoot(), {this, fill});
  Visit::OpensAgain(m_singleBoxUi->GetRoot(), {this, [=, this] { OnShowSigleBox(index); }});
}

void HeroLegendSys::OnOpenBox(int times, int index) {
  auto story = GetSGeneralStoryByIndex(index);
  auto scene = story ? getSceneData(story->scene_id_) : nullptr;
  // Only -1, all chests, may go on without a scene; a single stage whose scene can't be found
  // sends nothing.
  if (index >= 0 && !scene) return;
  Text name = scene ? scene->sceneName_ : Text("0");
  int field = story ? story->field_id_ : 0;
  int cost = getGeneralStoryOpenChestCost(name, field, times, GetCurModePara());
  auto ask = InWords(Lang(5584, {cost}));  // "Open for {0} diamonds?"
  // A free opening skips the question. Otherwise this method is handed over to be called again,
  // and the price is then worked out anew, so the command carries the current one.
  if (cost < 1 || AskToSpend({"tale's chest", ask}, Terms().Take(ECostType_Money, cost),
                             {this, [=, this] { OnOpenBox(times, index); }}))
    VornCore::HandleGMCmd(
        Str("general_story_open_chest ", name, " ", field, " ", times, " ", cost, " ", GetCurModePara()));
}

void HeroLegendSys::HandleOpenChest(int result, Text /*sceneName*/, int /*fieldId*/, Rewards rewards) {
  // Openings that come in during a sweep bring no window of their own.
  if (m_ignoreOpenChestCmd) return;
  static const Map<int, int> refusals = {
      {LegendChest::NoChest, 1585},   // "This chest can't be opened"
      {LegendChest::NoneLeft, 1586},  // "The chest can't be opened any more"
      {LegendChest::TooPoor, 1587}};  // "Not enough diamonds"
  if (TellAnswer(result, refusals)) return;
  // Only result 0 shows rewards; a refusal has already been told by TellAnswer.
  if (!result) RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, false);
}

void HeroLegendSys::OnAddDiamond() {
  GoTo(ELimitSystemType_Charge);
}
