// AutoFightScript: plays campaign stages by itself, for developers: all stages one after another, or a chosen
// one again and again. It asks for a stage, enters the battle, and goes on once the campaign map is back.
#pragma once

#include "abi/RecordNames.h"
#include "game/core/GameEventMgr.h"
#include "game/core/TheOne.h"

class AutoFightScript : public Shared, public IEventHandler, public LastingSingle<AutoFightScript> {
 public:
  // Each call starts it, or stops it when it runs.
  void SetRandomState();  // one stage after another
  // Difficulty 1 and 3 are stages of the normal campaign; from 3 on it leaves each battle at once.
  void SetSpecialState(int sceneDataId, int fieldDataId, int diffcult);
  void Start(bool random);
  void Stop();
  bool IsStart() const { return m_startAuto; }

  bool HandleMessage(Ref<GameEvent> evt) override;
  bool IsHasHandler(Ref<GameEvent>) override { return true; }

  bool m_isNormal = true;  // else the elite campaign

 private:
  void OnSystemChange(const Ref<GameEvent>& evt);
  void OnServer(const Ref<FromServerData>& data);
  void EnterFight(bool random);
  void WalkOn();
  bool EnterScene(const Ref<GameClient::SSceneData>& scene);
  void RequestStage();
  void BackToMap();

  bool m_enterLeave = false;
  Ref<GameClient::SSceneData> m_current;
  Ref<GameClient::SFightFieldData> m_field;
  bool m_startAuto = false, m_fightSpecial = false;
  bool m_isBackToFieldMap = false;            // the way back to the map is a step forward
  int m_curSceneIndex = 0, m_fieldIndex = 0;  // of the stage that comes next
};
