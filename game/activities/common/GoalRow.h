// GoalRow: a row that asks for something and gives something for it. While it is open it shows how far the
// player is, and may lead to where one gets further; then its rewards can be collected, once. Its tree is the
// form <goalrow>; parts that a tree lacks are left out.
//
//   auto row = New<GoalRow>(object);
//   row->Show(goal->description, goal->getRewards());
//   row->WhenCollected({this, [=] { VornCore::HandleGMCmd(Str("spurtGetReward ", id)); }});
//   row->SetState(RewardState::Open, "3/5", goesThere);
#pragma once

#include "abi/ActivityResults.h"
#include "game/activities/common/RewardIcons.h"
#include "game/activities/hub/ActivityMixServerData.h"

class GoalRow : public Shared {
 public:
  struct Names {
    const char *description = "Label_Description", *progress = "Label_Progress", *rewards = "Con_Item";
  };
  explicit GoalRow(Ref<GameObject> row) : GoalRow(row, Names()) {}
  GoalRow(Ref<GameObject> row, Names names);
  void Show(const Text& description, const List<Ref<GameClient::PlayerReward>>& rewards);
  // What has to be brought stands before the rewards, with an arrow between them.
  void ShowNeeded(const List<Ref<ItemNormalData>>& things);
  void SetState(RewardState::Code state, const Text& progress = "", bool canGo = false);
  void ShowProgress(const Text& progress);  // in any state
  void WhenCollected(Callback<> collect);
  void WhenGoing(Callback<> go);

  Ref<GameObject> Object() const { return m_row; }
  const RewardIcons& Rewards() const { return m_rewards; }

 private:
  void ShowPart(const char* name, bool shows) const;

  Ref<GameObject> m_row;
  Names m_names;
  RewardIcons m_rewards, m_needed;
  Vec3 m_place;          // of what comes first
  std::vector<std::pair<Ref<GameObject>, Vec3>> m_belowProgress;  // what stands there, and where
};
