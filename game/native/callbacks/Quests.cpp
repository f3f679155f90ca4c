// The quest log. Besides the counters that the native library tells of, a quest that is about an achievement
// has one for it, made of the achievement's value.
#include "abi/BattleRecords.h"
#include "abi/HeroEnums.h"
#include "game/native/Client.h"
#include "game/native/callbacks/Callbacks.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/model/Player.h"

using namespace GameClient;

namespace {

// An achievement id is a byte, so these keys run from 256 to 511: id 3 is counted under 259. They
// stay apart from the counters of HandleQuestCountCmd as long as its count_id is below 256.
constexpr int achievementKeys = 256;  // where their counters begin

// Each call puts a new counter under the key instead of changing the one that is there, so a
// counter that somebody still holds keeps its old numbers.
void Count(const Ref<PlayerQuest>& quest, int key, int count, int count_max) {
  auto counter = New<QuestCounter>();
  counter->count_ = count;
  counter->count_max_ = count_max;
  quest->counters_.Set(key, counter);
}

// Passing a stage is done or not done; everything else counts up.
bool IsPass(int achievement_id) {
  return achievement_id == EAchievement_Pass || achievement_id == EAchievement_PassHard ||
         achievement_id == EAchievement_PassNew;
}

void CountAchievement(const Ref<PlayerQuest>& quest, std::uint8_t id, int value, bool isDoneOrNot) {
  int target = quest->quest_data_->achievement_;
  // With a target of 10 and a value of 7, a pass shows 0 of 1 and anything else 7 of 10. At 12 the
  // pass shows 1 of 1, the other 12 of 10, as nothing caps the value.
  if (isDoneOrNot) {
    Count(quest, achievementKeys + id, value >= target ? 1 : 0, 1);
  } else {
    Count(quest, achievementKeys + id, value, target);
  }
}

}  // namespace

namespace GameClientAdapter {

void HandleAddQuestCmd(Ref<SQuestData> data) {
  auto quest = New<PlayerQuest>();
  quest->quest_state_ = 1;
  quest->quest_data_ = data;
  game_client_->quests_.Set(data->quest_sid_, quest);
  std::uint8_t id = data->achievement_id_;
  // Id 0 stands for a quest without an achievement. Otherwise the quest starts with what
  // getAchievement gives now, not with 0.
  if (id != 0) CountAchievement(quest, id, getAchievement(id), IsPass(id));
}

void HandleQuestCountCmd(int quest_sid, int count_id, int count, int count_max, int quest_state) {
  auto quest = game_client_->quests_.Find(quest_sid);
  // A count for a quest that isn't in the log is dropped without an event.
  if (!quest) return;
  Count(quest, count_id, count, count_max);
  quest->quest_state_ = quest_state;
  ServerEvents::HandleQuestCountCmd(quest->quest_data_, count_id, count, count_max, quest_state);
}

void HandleQuestStateCmd(int quest_sid, int quest_state) {
  auto quest = game_client_->quests_[quest_sid];
  quest->quest_state_ = quest_state;
  ServerEvents::HandleQuestStateCmd(quest, quest_state);
}

void HandleFinishQuestCmd(int quest_sid) {
  ServerEvents::HandleFinishQuestCmd(game_client_->quests_[quest_sid]);
}

void HandleRemoveQuestCmd(int quest_sid) {
  // Fetched before it is removed, because the event still needs its data. Listeners find the log
  // without it.
  auto quest = game_client_->quests_[quest_sid];
  game_client_->quests_.Remove(quest_sid);
  ServerEvents::HandleRemoveQuestCmd(quest->quest_data_);
}

void HandleAchievementCmd(int quest_sid, std::uint8_t achievement_id, int achievement_val, int quest_state) {
  // Kept apart from the quest, under the achievement's own id.
  game_client_->achievements.Set(achievement_id, achievement_val);
  auto quest = game_client_->quests_[quest_sid];
  quest->quest_state_ = quest_state;
  CountAchievement(quest, achievement_id, achievement_val, IsPass(achievement_id));
  ServerEvents::HandleAchievementCmd(quest->quest_data_, achievement_id, achievement_val, quest_state);
}

void HandleBranchCmd(int quest_sid, std::uint8_t achievement_id, int achievement_val, int quest_state) {
  game_client_->branch_quests_.Set(achievement_id, achievement_val);
  auto quest = game_client_->quests_[quest_sid];
  quest->quest_state_ = quest_state;
  // The value of a branch goes to branch_quests_, not to achievements. Its counter uses the same
  // keys, and a general story is done or not done as well.
  CountAchievement(quest, achievement_id, achievement_val,
                   IsPass(achievement_id) || achievement_id == EQuestSubType_GeneralStory);
  ServerEvents::HandleBranchCmd(quest->quest_data_, achievement_id, achievement_val, quest_state);
}

}  // namespace GameClientAdapter
