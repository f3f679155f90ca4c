// The game's core, with its managers, texts and shared dialogs, but without what follows them at the start:
// that is the test's affair.
#pragma once

#include "engine/scene/Clock.h"
#include "engine/scene/World.h"
#include "engine/ui/Panel.h"
#include "game/config/TI18N.h"
#include "game/core/VornCore.h"
#include "game/core/VornInstance.h"

inline void StartGameCore() {
  Clock::UseFixedSteps(1 / 30.);
  Ref<VornCore> core = VornCore::GetInstance();
  GameObject::Create("Boot")->Add<VornBoot>();
  while (!core->GetUICameraGO()) World::Frame();
  // The start animation, after which the rest would begin.
  core->GetUICameraGO()->InParents<Panel>()->StopAllTasks();
  while (!TI18N::CheckLangExist(10424)) World::Frame();
}
