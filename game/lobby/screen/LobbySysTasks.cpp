// Quests: where each leads, their list, and lessons that point at one of them.
#include "abi/BattleRecords.h"
#include "abi/FamilyRecords.h"
#include "abi/HeroEnums.h"
#include "game/activities/common/QuestState.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/lobby/screen/InLobby.h"
#include "game/lobby/screen/LobbySys.h"
#include "game/lobby/screen/LobbySysUI.h"
#include "game/lobby/screen/LobbyTaskWidgets.h"
#include "game/native/config/BattleData.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Prompts.h"

using namespace GameClient;

namespace {

// To whom a quest sends the player, and in which level; "" when it leads elsewhere.
struct Target {
  Text npcName = "";
  LevelIdx level = LevelIdx::LOBBY;
};

Target TargetOf(const Text& goOthers) {
  // These two words are instructions to HaveTaskEvent and not names of persons, so they must not
  // be searched for in the town.
  if (goOthers.IsEmpty() || goOthers == "no_npc" || goOthers == "open_sysdialog") return {};
  auto parts = goOthers.Split("|");
  Target target = {parts[0]};
  // The level follows the name after a bar, as in "name|level". Where it is missing or can't be
  // read, the person is taken to be in the lobby.
  if (parts.Count() > 1) target.level = ParseEnum<LevelIdx>(parts[1].Trim(), true).value_or(LevelIdx::LOBBY);
  return target;
}

Ref<LobbyTaskDetailData> GetShowTaskDetail(const Ref<PlayerQuest>& quest) {
  auto shown = New<LobbyTaskDetailData>();
  shown->TaskId = quest->quest_data_->quest_sid_;
  shown->Title = quest->quest_data_->questTitle_;
  shown->Content = quest->quest_data_->questDesc_;
  shown->Reward = quest->quest_state_ == Reached;
  return shown;
}

}  // namespace

// Tells which level an entering player must be put in for the quest; TypeMax means that the quest
// asks for none. Without a family the answer is the lobby, whatever level the quest names.
LevelIdx LobbySys::GetEnterTaskNeedIdx() const {
  auto quest = m_enterTaskId > 0 ? game_client_->quests_.Find(m_enterTaskId) : nullptr;
  if (!quest || quest->quest_state_ == Reached) return LevelIdx::TypeMax;
  Target target = TargetOf(quest->quest_data_->goOthers_);
  if (target.npcName.IsEmpty()) return LevelIdx::TypeMax;
  auto family = game_client_->family_data_;
  return family && family->family_id_ != 0 ? target.level : LevelIdx::LOBBY;
}

void LobbySys::HaveTaskEvent(int id) {
  GuideSys::HideGuideTool(true);
  if (id < 1) return;
  auto quest = game_client_->quests_.Find(id);
  if (!quest) return Toast(Str(Lang(1656), id));  // "No such task:"
  if (quest->quest_state_ == Reached) {
    // Stays set until FinishQuest, so that OnLevelUp in between knows that the new level comes
    // from this reward.
    m_takesReward = true;
    return VornCore::HandleGMCmd(Str("finishQuest ", id));
  }
  Text others = quest->quest_data_->goOthers_;
  if (others == "no_npc") return PubMethod::OprTaskGoSys(id, true);
  if (others == "open_sysdialog") {
    ShowSysTypeDialog(quest->quest_data_->go_type_);
    return GuideSys::ExcuteNextGuide();
  }
  // Buttons are compared before TargetOf is asked, since that would take a button's name for a
  // person's.
  for (const InLobby* feature : InLobby::All()) {
    if (feature->HasButton() && others == feature->button) return OnFeature(*feature);
  }
  Target target = TargetOf(others);
  OnToLobbySpecifiedNpc(target.npcName, target.level);
}

// The main line first, then side quests: those with a reward to take, then the others.
List<Ref<LobbyTaskDetailData>> LobbySys::GetShowTaskList() const {
  auto list = List<Ref<LobbyTaskDetailData>>::New();
  Ref<LobbyTaskDetailData> mainLine;
  for (auto quest : game_client_->quests_.Values()) {
    int type = quest->quest_data_->quest_type_;
    // Kept out of the list until the sorting is done. If there were several of this type, the last
    // one met would be shown.
    if (type == EQuestType_Trunk) mainLine = GetShowTaskDetail(quest);
    if (type == EQuestType_Branch) list.Add(GetShowTaskDetail(quest));
  }
  // Reward counts as 0 or 1 here: a quest with a reward against one without gives -1 and comes
  // first, and two alike give 0.
  list.Sort([](auto& a, auto& b) { return b->Reward - a->Reward; });
  if (mainLine) list.Insert(0, mainLine);
  return list;
}

void LobbySys::ShowTask() {
  auto list = GetShowTaskList();
  // The wish is used up by this refresh, so later ones don't jump to the same quest again. A quest
  // that isn't in the list gives -1, as does having no wish.
  int wanted = std::exchange(m_moveToSpecialId, -1);
  int index = wanted >= 0 ? list.FindIndex([=](auto& task) { return task->TaskId == wanted; }) : -1;
  m_lobbySysUi->RefreshLobbyTaskList(list, index, {this, &LobbySys::ResetFinish});
  m_lobbySysUi->SetTaskState(m_openTask, true);
}

// The experience comes before the quest is told to be over.
void LobbySys::OnLevelUp(Ref<FromServerData> data) {
  SetPlayerBasicInfo();
  // Levels gained in other ways only refresh the player's information here.
  if (m_takesReward) PubMethod::ShowPlayerLevelUp(data, nullptr);
}

void LobbySys::FinishQuest(Ref<PlayerQuest> questData) {
  // Cleared before the type is looked at, so that quests of other types end the wait for a reward
  // too, though they get neither box nor refresh.
  m_takesReward = false;
  int type = questData->quest_data_->quest_type_;
  if (type != EQuestType_Trunk && type != EQuestType_Branch) return;
  auto rewards = PubMethod::GetItemNormalDataList(getRewards(questData->quest_data_->quest_sid_));
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, false);
  ShowTask();
  GuideSys::ExcuteNextGuide();
}

// --- Lessons.

void LobbySys::CheckGuide() {
  GuideSys::CheckGuide(ESubSys::LOBBY, {this, &LobbySys::OnSpecialGuide}, false);
}

void LobbySys::OnSpecialGuide(Ref<GuideStep> step) {
  if (step->SpecialId < 1) return GuideSys::WrongGuide();
  // Both fields must be set before ShowTask: it uses up the id to find the row, and ResetFinish
  // then takes the step to point at it.
  m_moveToSpecialId = step->SpecialId;
  m_guideStep = step;
  ShowTask();
}

void LobbySys::ResetFinish(int index) {
  // Refreshes that no lesson asked for end here. Taking the step out also keeps one lesson from
  // being shown twice.
  auto step = std::exchange(m_guideStep, nullptr);
  if (!step) return;
  auto target = m_lobbySysUi->GetSpecialBoxCollider(index, GuideSys::GetGuideObjPath(step));
  // No target means that the quest isn't in the list, or that its box or button can't be touched
  // now; the lesson is then reported as wrong.
  target ? GuideSys::ShowGuideDialog(target, step->Index) : GuideSys::WrongGuide();
}
