/*
 * Writes drawn rewards into one text setting and later reads them back into a dialog, which is
 * handed Forget to empty the setting.
 */
#include "game/items/draws/Untold.h"

#include "abi/CommonRecords.h"
#include "engine/base/Numbers.h"
#include "game/config/PreserveSetting.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"

using GameClient::PlayerReward;

void Untold::Keep(const List<Ref<PlayerReward>>& rewards) {
  auto words = List<Text>::New();
  // Type, id and count, in the order in which Tell reads them: "2:1001:5 2:1002:1" is two rewards.
  for (const auto& reward : rewards)
    words.Add(Str(reward->reward_type_, ":", reward->reward_id_, ":", reward->reward_count_));
  PreserveSetting::GetInstance()->DrawnUntold = Join(words, " ");
}

static void Forget() {
  PreserveSetting::GetInstance()->DrawnUntold = "";
}

void Untold::Tell() {
  auto rewards = List<Ref<PlayerReward>>::New();
  for (const Text& word : PreserveSetting::GetInstance()->DrawnUntold.Get().Split(" ")) {
    auto parts = word.Split(":");
    // Skips words without three parts, as from an empty setting. A part that isn't a number
    // becomes 0.
    if (parts.Count() != 3) continue;
    auto number = [&](int part) { return ParseInt32(parts[part]).value_or(0); };
    rewards.Add(PlayerReward::Of(number(0), number(1), number(2)));
  }
  if (!rewards.Count()) return;
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, false, &Forget);
}
