// Before a team sets out, each of its members is asked whether he is ready, wherever he is but in a battle.
#include "abi/SocialRecords.h"
#include "abi/TeamResults.h"
#include "engine/draw/TextLayout.h"
#include "game/core/GameEvent.h"
#include "game/core/VornCore.h"
#include "game/lobby/screen/InLobby.h"
#include "game/lobby/screen/LobbySysPara.h"
#include "game/native/events/BattleEvents.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/native/model/Player.h"
#include "game/pve/dungeon/TeamMatchDialog.h"
#include "game/pve/team/TeamInviteShowDialog.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Navigation.h"

namespace {

// Sends the player's answer to the server. A yes from somewhere other than the lobby first changes
// to the lobby; a no leaves him where he is.
void Answer(bool isReady) {
  ESubSys current = VornCore::GetInstance()->CurSubSys();
  if (isReady && current != ESubSys::NONESYS && current != ESubSys::LOBBY)
    PubMethod::ChangeSys(New<LobbySysPara>(true, -1));
  VornCore::HandleGMCmd(Str("team_setReadyFlag ", int{isReady ? TeamReady::Yes : TeamReady::No}));
}

// Nobody is called away from a battle, nor from choosing heroes for a duel, which he would give up.
void Ask(const FromServerData&) {
  ESubSys current = VornCore::GetInstance()->CurSubSys();
  if (current != ESubSys::NONESYS && current != ESubSys::FIELD && current != ESubSys::PVPHeroChooseSys)
    TeamInviteShowDialog::GetInstance()->ShowTeamPveInvite(&Answer);
}
void Withdraw() {
  TeamInviteShowDialog::GetInstance()->Destroy();
}
// Gives Withdraw the form that a handler of server events needs.
void WithdrawFor(const FromServerData&) {
  Withdraw();
}

void ShowAnswers(const FromServerData&) {
  auto core = VornCore::GetInstance();
  // An update may come when the team is gone; then there is nobody to show.
  if (!core->team_info_ || !core->team_members_) return;
  constexpr int waitsForOthers = 3437, youRefused = 3436, hasRefused = 3435;
  auto dialog = TeamMatchDialog::GetInstance();
  // Closes the wait for others and the question to the player himself, since either may be on the
  // screen.
  auto closeUp = [&] {
    dialog->HideWaitingDialog();
    Withdraw();
  };
  std::int64_t own = GameClient::getPlayerDBId();
  // Goes through the members until one of them ends the check. If the player himself has agreed
  // and a later member refuses, the waiting dialog is put up and hidden again in the same pass.
  for (auto member : core->team_members_) {
    bool isOwn = member->p_id_ == own;
    if (member->ready_flag_ == TeamReady::No) {
      Toast(isOwn ? Lang(youRefused) : Str(TextLayout::Literal(member->playerName_), Lang(hasRefused)));
      return closeUp();
    }
    if (isOwn && member->ready_flag_ == TeamReady::Yes) dialog->ShowWaitDialog(Lang(waitsForOthers));
    // A leader without an answer is taken to mean that no check is under way.
    if (member->leader_flag_ == 1 && member->ready_flag_ == TeamReady::NotYet) return closeUp();
  }
}

// A field being made or a hero choice for a duel overtakes the question, so both withdraw it.
const InLobby readyCheck({.hears = {{ServerEvents::handleTeamShowReadyCheck.command, &Ask},
                                    {ServerEvents::handleTeamReadyUpdate.command, &ShowAnswers},
                                    {ServerEvents::HandleCreateFieldCmd.command, &WithdrawFor},
                                    {ServerEvents::handleEnterPvpPick.command, &WithdrawFor}}});

}  // namespace
