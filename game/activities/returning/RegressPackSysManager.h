// RegressPackSysManager: the week of a player who comes back after long, with tasks, privileges and a ladder
// of days with a recharge. The client keeps what the server tells of it (backflow_info and backflow_datas_).
#pragma once

#include "abi/RecordNames.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"

class UIRegressPackPanelScript;

class RegressPackSysManager : public ServerListener, public Single<RegressPackSysManager> {
 public:
  RegressPackSysManager();
  void Destroy() override;

  static bool systemOpen();
  static List<Ref<GameClient::SBackflowData>> Tasks();  // for whoever was away as long as the player
  static bool canGetReward();                           // of one of them
  static int partyOverTime();
  static bool HasPrivileges();              // who was away for the second of three spans
  static bool JudgeOpenDouble(int system);  // an ELimitSystemType: does it give double now?
  bool HotUpdate();                         // asks for its rows anew; is it on the screen?

  void Enter();
  void Exit();

 private:
  void OnRewards(List<Ref<GameClient::SBackflowAwardInfo>> answers);
  void OnPrivilege(std::uint8_t id, std::uint8_t state);
  void OnEnd(std::int32_t isOpen);
  void OnCredit(std::int32_t value);

  Ref<UIRegressPackPanelScript> m_panel;
};
