// TravelInChinaSys: the travel game. The player throws a die and walks along a board, where each point gives
// or takes something. From some point on a pursuer throws after him: whom he catches pays or begins anew. Who
// has got to the end often enough chooses a reward.
//
// The native library throws the player's die and keeps how things stand; the client throws for the pursuer.
#pragma once

#include "abi/MinigameRecords.h"
#include "engine/scene/Task.h"
#include "game/core/SubSysBase.h"
#include "game/guide/IDialogCallBack.h"
#include "game/ui/Suspense.h"

class DialogMgr;
class DialogUIMgr;
class GameObject;
class TravelBoardScene;
class UIFailDialog;
class UINpcDialog;
class UIResultPanel;
class UITextDialogPanel;
class UITravelInChinaPanel;
struct MillionaireData;

enum class RoleType { RS_PLAYER, RS_NPC };

class TravelInChinaSys : public SubSysBase, public IDialogCallBack {
 public:
  TravelInChinaSys();
  static Ref<TravelInChinaSys> GetInstance();  // asks how things stand when it is first called after a login
  Ref<GameObject> GetPlayer() const;           // who walks on the board, while it is shown
  bool IsRed() const;                          // the player can throw

  void EnterSys(double time, Ref<ChangeSysPara> para) override;
  void UpdateSys(double time) override;
  void ExitSys() override;
  void RegisterHandler() override;
  void OnDialogFinish() override;

  // --- What the panel's buttons do.
  void Leave();
  void Throw();  // nothing while somebody moves

 private:
  using Rewards = List<Ref<GameClient::PlayerReward>>;

  static Ref<MillionaireData> Settings();  // none when its table is missing
  static int ChaseBegins();
  static void AskState();

  // --- The scene.
  void OnLevelLoaded();
  void PlayStory();
  void Destory();

  // --- Answers.
  void OnRoll(int result, Ref<GameClient::CTravelChinaData> data);
  void OnChosen(int result, int index, int totalRound);
  void OnContinued(int result, int buyTimes);
  void Apply();
  void RefreshBoard();
  void FreeThrow();

  // --- A turn: the die, the walk, and what comes of it.
  void Start(const TaskMaker& task);
  Task Turn(RoleType role, int num);
  Task Walk(RoleType role, int num);
  Task Catch();
  Task Reset();  // back to the start after a win
  void StopReward(Callback<> then);
  bool WakePursuer();
  void NpcMove();
  void Say(const Ref<MillionaireData>& row);
  void OnWin();
  void OnLost();
  void GiveUp();

  enum class Stage {
    MayThrow,
    SomebodyMoves,
    Caught,
    WalksBack
  };                                              // caught: asked to pay; back to the start after a win
  enum class Pursuer { Sleeps, Chases, Pauses };  // he pauses when he was paid

  bool m_isFrist = true;  // nobody has asked for it since the login

  Ref<GameClient::CTravelChinaData> m_travelData = New<GameClient::CTravelChinaData>();
  List<Ref<GameClient::CTravelChinaItems>> m_allGrids = m_allGrids.New();  // of this board, by point
  int m_currentPoint = 1, m_npcPoint = 1;
  Stage m_stage = Stage::MayThrow;
  Pursuer m_pursuer = Pursuer::Sleeps;
  int m_pausedThrows = 0;                     // those that the pursuer has let pass
  double m_coins = 0;                         // before the throw
  RoleType m_roleType = RoleType::RS_PLAYER;  // whom the camera follows
  int m_task = -1;

  Ref<TravelBoardScene> m_scene;
  Ref<UITravelInChinaPanel> m_scenePanel;
  Ref<UIResultPanel> m_winPanel, m_failPanel;
  Ref<UITextDialogPanel> m_textDialogPanel;
  Ref<UINpcDialog> m_npcDialog;
  Ref<UIFailDialog> m_failDialogPanel;
  Ref<DialogUIMgr> m_dialogPanel;
  Ref<DialogMgr> m_dialogMgr;
  bool m_isUntold = false;  // what the place gives that the figure is walking to
  Suspense m_suspense;
};
