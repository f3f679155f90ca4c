// The pass that the player stands before, and the rival who keeps it: he comes in, then
// waits.
#pragma once

#include "abi/RecordNames.h"
#include "game/core/TimerHelper.h"

#include "abi/PveRecords.h"
#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

class CRCharacterMgr;

class ExpeditionScene : public Shared {
 public:
  explicit ExpeditionScene(Callback<bool> isReady) : m_isReady(isReady) {}  // true once the rival waits

  void LoadExpeditionScene(int nodeId, Callback<> loadedAction);
  void CardShow(const GameClient::SExpeditionInfo& rival);
  void DestoyAllPlayer();
  void Update(double time);
  void Destroy();

 private:
  void ResetCamera();
  void OnExpeditionLevelLoaded(int nodeId);
  void Come(Ref<GameObject> model, const Text& name, const Ref<GameClient::SCardData>& hero);
  void Wait();

  Callback<bool> m_isReady;
  Ref<GameObject> m_oppentPos, m_camera, m_cameraClone;  // the rival's coming has a camera of its own
  Ref<CRCharacterMgr> m_characterMgr;
  Text m_idle;
  Timer m_timerId;
  int m_shown = 0;  // the number of the last rival: models of earlier ones come too late
};
