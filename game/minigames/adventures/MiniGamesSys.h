// MiniGamesSys: the small games that turn up in the campaign: starts them, asks the game what the player's
// choices bring, and gives the place back when they are over.
#pragma once

#include "abi/RecordNames.h"
#include "game/core/Chosen.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"
#include "game/minigames/adventures/MiniGamesSysUIBase.h"

class MiniGamesSys : public ServerListener, public Single<MiniGamesSys> {
 public:
  MiniGamesSys();

  // showChapter(true) shows again what lies behind.
  void EnterSys(int gameType, Callback<bool> showChapter);
  void UpdateSys(double time);
  void ExitSys();
  int TakeUndecided();  // the game that was left before its end, as to get diamonds for it, or 0

 private:
  void buttonClick(MiniGameEventType type, Value obj);
  void Ask(int mode, int value);
  void Decide(int choice);
  void Pay();
  void OnResult(Ref<FromServerData> data);
  void OnReconnected();
  void OnGamesThatWait(List<Ref<GameClient::SEventData>> games);
  bool IsForThisGame(const Values& answer) const;

  Ref<MiniGamesSysUIBase> m_sysUIBase;  // none while no game runs
  MiniGamesSysUIBase::GameData m_miniGameData;
  int m_gameType = 0;
  int m_picked = 0;  // the hand or the cup
  bool m_isDecided = false;
  Chosen<int> m_undecided{"game"};  // which still waits for its end
  Ref<GameObject> m_scenes;
  Callback<bool> m_callback;
};
