// The way out of where the player is, as he finds it: the topmost thing that leads out, for who taps it, and
// the whole way back to the town.
#pragma once

#include <algorithm>

#include "engine/draw/LookName.h"
#include "engine/play/Journey.h"
#include "engine/play/Sight.h"
#include "engine/play/Touchable.h"
#include "game/core/VornCore.h"

// None in the lobby, and while nothing can be touched.
inline Text WayOut() {
  // To a question whether to leave, and to what was won.
  for (const char* yes : {"TextDialogOfPublic/Btn_Right", "RewardBoxDialog/Button_Confirm"}) {
    if (!Sight::Find(yes).empty()) return yes;
  }
  std::vector<Touchable> all = Touchable::FindAll();
  // What lies around a window closes some, and only keeps touches from the screen behind others.
  for (const char* names : {"close back exit return cancel quit lobby", "container"}) {
    auto out = std::find_if(all.rbegin(), all.rend(), [=](const Touchable& one) {
      LookName name(one.object->Name());
      bool isTalk = one.screen.StartsWith("NewSysOpenTalkDialog") || one.screen.StartsWith("PlotDialog");
      if (isTalk) return name.Has("collider");  // a touch beside it
      bool canBe = !one.screen.StartsWith("LobbySystem") && !name.Has("ground") && Sight::IsShown(one.object);
      return canBe && name.Has(names);
    });
    if (out == all.rend()) continue;
    return out->screen == "scene" ? out->object->Name() : Str(out->screen, "/", out->object->Name());
  }
  return nullptr;
}

inline void LeaveForTown(const PlayMore& play) {
  constexpr int most = 60;
  for (int steps = 0; steps < most; ++steps) {
    play("wait 0.5");  // until what opens or closes has done so
    Text way = WayOut();
    if (way.IsNone() && VornCore::GetInstance()->CurSubSys() == ESubSys::LOBBY) return;
    play(way.IsNone() ? Text("wait 1") : Str("tap ", way.Contains(" ") ? Str('"', way, '"') : way));
  }
  Throw("nothing leads back to the town");
}
