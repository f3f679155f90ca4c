// FamilyRobberSys: the robbers who break into the family hall on some days. All members fight them, each
// robber one at a time.
#pragma once

#include "abi/RecordNames.h"
#include "game/battle/flow/FieldEnterType.h"
#include "game/core/ChangeSysPara.h"
#include "game/core/TheOne.h"
#include "game/family/hall/FamilyHallEvent.h"

class FamilyRobberNpcMgr;

// The request for the choice of heroes against one of them.
struct RobberPara : ChangeSysPara {
  RobberPara(FieldEnterType enterType, Ref<GameClient::SFamily_RobberInfo> robberInfo, ESubSys sys)
      : ChangeSysPara(sys), robberinfo(robberInfo), m_enterType(enterType) {}

  Ref<GameClient::SFamily_RobberInfo> robberinfo;
  FieldEnterType m_enterType;
};

class FamilyRobberSys : public FamilyHallEvent, public Single<FamilyRobberSys> {
 public:
  FamilyRobberSys();

  void Enter(bool showUI);  // with the hall
  void ExitSys();
  void Destroy() override;
  void OnTriggerRobber(Text name);

  bool m_isOnlyEnter =
      true;  // it is entered when the hall has loaded, not when the lobby's system is entered

 private:
  using Result = std::int32_t;
  using Robbers = List<Ref<GameClient::SFamily_RobberInfo>>;

  void OnEntered();
  void OnRobbers(std::int32_t isOver, std::int32_t group, std::int32_t left, Robbers infos);
  void OnFightGranted(Result ret);
  void OnOver() override;

  Ref<FamilyRobberNpcMgr> m_robberNpcMgr;  // while the event is entered
  Robbers m_robbers = m_robbers.New();
  int m_robberId = -1;  // who was touched last
};
