// Five stages, each with a camera that makes a picture of the player's figure who stands there.
#pragma once

#include "abi/Types.h"
#include "engine/base/Map.h"
#include "engine/scene/GameObject.h"

class CharacterFactory;
class Picture;
class VNAnimatorController;

class FamilyBigWarNormalRenderMgr : public Shared {
 public:
  static constexpr int places = 5;

  FamilyBigWarNormalRenderMgr();
  void CreatePlayer(int idx, const Ref<PPlayerLooks>& playerLooks,
                    int quality);  // of the town: chooses the stage
  Ref<Picture> GetRenderTexByIdx(int idx) const;
  void Show(bool isShow);  // the cameras rest meanwhile
  void Destroy();

 private:
  Ref<GameObject> PlaceAt(int idx) const;

  Ref<GameObject> m_root;
  Map<int, Ref<GameObject>> m_playerModelDic = m_playerModelDic.New();
  Map<int, Ref<VNAnimatorController>> m_controlerDic = m_controlerDic.New();
  Ref<CharacterFactory> m_characterFactory;
};
