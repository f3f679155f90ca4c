#include "game/lobby/scene/CalmTips.h"

#include "engine/base/DateTime.h"
#include "engine/base/List.h"
#include "engine/device/Settings.h"
#include "game/core/AccountResets.h"
#include "game/core/VornCore.h"
#include "game/pve/campaign/FightFieldMapSys.h"

namespace CalmTips {

namespace {

Text Key() {
  return Str(FightFieldMapSys::getOnlyStr(), "FollowedTips");
}

// Whose reasons were heard of since the login. One that wasn't told yet hasn't ended.
List<Text> known = List<Text>::New();
List<Text> giving = List<Text>::New();  // something that can be taken
const AtReLogin forget([] { known.Clear(), giving.Clear(); });

// The day, and whom the player has followed on it.
List<Text> Followed() {
  Text today = GameClient::server_time().ToText("yyyy-MM-dd");
  auto kept = Settings::GetText(Key()).Split("|");
  return kept.Count() > 0 && kept[0] == today ? kept : List<Text>{today};
}

void Keep(const List<Text>& followed) {
  Settings::SetText(Key(), Join(followed, "|"));
}

}  // namespace

bool Shows(const Text& who, bool waits, bool canTake) {
  giving.Remove(who);
  if (canTake) {
    giving.Add(who);
    return true;
  }
  if (waits && !known.Contains(who)) known.Add(who);
  auto followed = Followed();
  if (!followed.Contains(who)) return waits;
  if (!waits && known.Contains(who)) {
    followed.Remove(who);
    Keep(followed);
  }
  return false;
}

bool Follow(const Text& who) {
  if (giving.Contains(who)) return false;
  auto followed = Followed();
  if (!followed.Contains(who)) {
    followed.Add(who);
    Keep(followed);
  }
  return true;
}

}  // namespace CalmTips
