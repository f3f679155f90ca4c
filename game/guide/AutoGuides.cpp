/*
 * Remembers which lessons have been given and chooses one after systems have opened. A lesson
 * counts as happened when it has begun since the login or when its tips flag says so; MarkHappened
 * sends the command that sets the flag. While a lesson waits in next, TakeOpened chooses no other.
 */
#include "game/guide/AutoGuides.h"

#include "game/config/VNLocalDataManager.h"
#include "game/core/AccountResets.h"
#include "game/core/VornCore.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/native/config/ClientData.h"

namespace AutoGuides {

// One that waits belongs to the player who earned it.
static const AtServerChange forgetNext([] { next = none; });

// Asking and marking share this key, "autoguide_12" for guide 12. If it changed, lessons already
// given would look new.
static Text FlagOf(int guide) {
  return Str("autoguide_", guide);
}

bool HasHappened(int guide) {
  return begun.Contains(guide) || !GameClient::getTipsFlagNotHappened(FlagOf(guide));
}

void MarkHappened(int guide) {
  VornCore::HandleGMCmd(Str("setFirstTipsFlag ", FlagOf(guide)));
}

Ref<AutoGuideInfo> TakeOpened() {
  auto table = VNLocalDataManager::GetLocalDataMap<AutoGuideOpenConfig>();
  if (IsWaiting() || !table) return nullptr;
  Ref<AutoGuideInfo> taken;
  for (auto guide : table->GetAllHaveLimitList()) {
    if (!AutoGuideOpenConfig::MayBegin(*guide) || HasHappened(guide->GuideId)) continue;
    // A later match pushes out the earlier one, which is marked. If A, B and C match, A and B are
    // marked and C is returned unmarked.
    if (taken) MarkHappened(taken->GuideId);
    taken = guide;
  }
  return taken;
}

bool Announce(const AutoGuideInfo& guide, Callback<bool> closed) {
  // Lessons of a stage have a level below 1. For the others the step up to the level is announced,
  // from 9 to 10 for level 10.
  if (guide.Level < 1) return NewSysOpenDialog::CheckFieldNeedShow(guide.SceneId, guide.NodeId, closed);
  return NewSysOpenDialog::CheckLevelNeedShow(guide.Level - 1, guide.Level, closed);
}

}  // namespace AutoGuides
