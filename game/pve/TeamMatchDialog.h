// The windows in which players find together for a team dungeon.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Text.h"
#include "game/core/StillToCome.h"

// Gives one shared object for the invitation and waiting windows of team dungeons. It is made at
// the first GetInstance, and its static Ref is never freed, so Destroy does not end the object's
// life. Only InviteToMatchTeamPvE goes to StillToCome; the others go to NotBuilt.
class TeamMatchDialog : public Shared {
 public:
  static Ref<TeamMatchDialog> GetInstance() {
    static auto* instance = new Ref<TeamMatchDialog>(New<TeamMatchDialog>());
    return *instance;
  }
  void InviteToMatchTeamPvE() { StillToCome("TeamMatchDialog::InviteToMatchTeamPvE"); }
  void Destroy() { NotBuilt("TeamMatchDialog::Destroy"); }
  void ShowInviteDialog(Callback<bool>) { NotBuilt("TeamMatchDialog::ShowInviteDialog"); }
  void DestroyInviteDialog() { NotBuilt("TeamMatchDialog::DestroyInviteDialog"); }
  void ShowWaitDialog(Text) { NotBuilt("TeamMatchDialog::ShowWaitDialog"); }
  void HideWaitDialog() { NotBuilt("TeamMatchDialog::HideWaitDialog"); }
};
