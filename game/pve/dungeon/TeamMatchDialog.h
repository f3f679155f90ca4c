// TeamMatchDialog: the way into a team dungeon. The leader asks whether all are ready, the server looks for
// another team, and once it is found all set out together. From its first use on it hears of the server.
#pragma once

#include "abi/RecordNames.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"
#include "game/pve/dungeon/MatchPersonBoxUI.h"

class Material;
class Panel;

class TeamMatchDialogUI : public Shared {
 public:
  using Team = List<Ref<MatchPersonBoxData>>;

  TeamMatchDialogUI(Ref<GameObject> dialogGO, Callback<> cancelMatch);
  void SetMyTeamData(Team team, bool isLeader);
  void SetOtherTeamRandomData(List<Ref<Material>> heads);  // while nobody is found
  void SetOtherTeamData(Team team);
  void SetTimeDown(int totalTime, Callback<> finish);
  void ShowCancelBtn(bool show);
  void StopCoroutine();
  void Destroy();

 private:
  using Boxes = List<Ref<MatchPersonBoxUI>>;
  static void SetTeamInfo(const Team& team, const Boxes& boxes);
  void SetInMatching(bool inMatch);

  Ref<GameObject> m_dialogGO;
  Ref<Panel> m_panel;
  Boxes m_myTeamList = Boxes::New(), m_otherTeamList = Boxes::New();
  int m_timeCoroutine = 0, m_randomeCoroutine = 0;
};

class TeamMatchDialog : public ServerListener, public Single<TeamMatchDialog> {
 public:
  TeamMatchDialog();

  static Ref<MatchPersonBoxData> GetMatchBoxData(Ref<GameClient::KTeamPartner_Pack> data);

  void InviteToMatchTeamPvE();
  void ShowWaitDialog(Text content);
  void HideWaitingDialog();
  void HideMatchTeam();  // also when the player goes on to another system
  void Destroy() override;  // the window; it goes on listening

 private:
  void DialogCall(bool isOk);
  void ShowMatchTeam(bool isLeader);
  void CancelMatch();
  void FinishTimeDown();

  void OnReadyCheck(int result);
  void OnMatchWaiting();
  void OnStartGame();
  void OnCancelMatch(int result);
  void OnCancelReason(int reason, int team, std::int64_t player);

  Ref<TeamMatchDialogUI> m_dialogUI;
  Ref<GameObject> m_waitingGO;
};
