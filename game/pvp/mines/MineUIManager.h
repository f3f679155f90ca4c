// All screens of the mines, below one root, from the moment the mines are entered until they
// are left.
#pragma once

#include "game/pvp/mines/MineDialogs.h"

class MineRecordUI;
class MineSceneUI;
class MinerInfoUI;

class MineUIManager : public Shared {
 public:
  explicit MineUIManager(Ref<IMineSystem> callBack);
  void showRefreshEfx();  // clouds, for a moment
  void Destroy();

  const Ref<GameObject> fatherObject;
  const Ref<MineMainUI> mineMainUI;
  const Ref<MineRecordUI> mineRecordUI;
  const Ref<MineSceneUI> mineSceneUI;
  const Ref<MineGetRewardUI> mineRewardUI;
  const Ref<MinePointCheckUI> minePointCheckUI;
  const Ref<MinePlunderFailUI> minePlunderFailUI;
  const Ref<MinerInfoUI> minerInfoUI;
  const Ref<MineDescriptionUI> mineDescriptionUI;
  const Ref<MineFinishUIScript> mineFinishUI;
  const Ref<MineExtraBoxRewardUI> mineExtraBoxRewardUI;
  const Ref<GameObject> WaitingUI;  // while a target is being locked

 private:
  Ref<GameObject> m_cloudOpen;
};
