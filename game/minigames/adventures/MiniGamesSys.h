// MiniGamesSys: the small games that turn up in the campaign: starts them, asks the game what the player's
// choices bring, and gives the place back when they are over.
#pragma once

#include "game/core/GameEventMgr.h"
#include "game/minigames/adventures/MiniGamesSysUIBase.h"

class MiniGamesSys : public Shared, public IEventHandler {
 public:
  static Ref<MiniGamesSys> GetInstance();
  MiniGamesSys();

  // hideFightUI(true) shows again what lies behind.
  void EnterSys(int gameType, Callback<bool> hideFightUI);
  void UpdateSys(double time);
  void ExitSys();

  bool HandleMessage(Ref<GameEvent> evt) override;
  bool IsHasHandler(Ref<GameEvent>) override { return false; }

 private:
  void buttonClick(MiniGameEventType type, Value obj);
  void Ask(int mode, int value);
  void Decide(int choice);
  void Pay();
  bool IsForThisGame(const Values& answer) const;

  Ref<MiniGamesSysUIBase> sysUIBase;  // none while no game runs
  MiniGamesSysUIBase::GameData miniGameData;
  int GameType = 0;
  int m_picked = 0;  // the hand or the cup
  bool m_isDecided = false;
  Ref<GameObject> scenes;
  Callback<bool> callBack;
};
