// One pet: its figure, and beside it a page about it or about a way in which it grows.
#pragma once

#include "engine/base/Map.h"
#include "game/pets/keeping/PetChildSysType.h"
#include "game/ui/UIBase.h"

class PetInfoPage;
class PetSys;
struct PetItemData;

class PetInfoMainUI : public UIBase {
 public:
  explicit PetInfoMainUI(Back<PetSys> sys);
  void ShowCamera(const Ref<GameObject>& camera);
  void SetData(Ref<PetItemData> pet, PetChildSysType type);
  void ShowArrows(bool show);  // there is another pet
  void SetToggle(int index);
  void SetRedTipsActive(int index, bool active);
  void SetFollowToggle(bool follows);
  // The light of a step of growth; answers how many seconds it takes.
  float ShowFXU(PetChildSysType type, bool becomesHuman);
  void EndFXU();
  // The bar runs from one part to the other, once round for each level.
  void ShowExpChange(float lastExp, float curExp, int levelChange);
  void Destroy() override;

 private:
  PetInfoPage& Page(PetChildSysType type);
  void Play(const char* effect, float untilPage, PetChildSysType type);

  Back<PetSys> m_sys;
  List<Ref<GameObject>> m_tabs;
  Map<PetChildSysType, Ref<PetInfoPage>> m_pages = m_pages.New();
  Map<Text, Ref<GameObject>> m_effects = m_effects.New();
};
