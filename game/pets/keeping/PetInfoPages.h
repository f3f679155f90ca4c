// The pages about a pet: what it is; what food makes of it; and what the next star or awakening takes and
// gives.
#pragma once

#include "game/pets/keeping/PetChildSysType.h"
#include "game/pets/keeping/PetCommonItemUI.h"
#include "game/pets/keeping/PetRows.h"
#include "game/pets/keeping/PetStarUI.h"
#include "game/ui/CellPool.h"

// Declares the pages that show one pet, all filled through PetInfoPage::SetData so that their
// owner can treat them alike. The strengthening page and the star or awakening page both hold a
// PetInfoCommonCenterUI, which gets the pet together with the kind of step and shows the
// properties before and after it.
class PetSys;

class PetInfoPage : public UIBase {
 public:
  using UIBase::UIBase;
  virtual void SetData(const Ref<PetItemData>& pet) = 0;
  // Does nothing by default, so a page without an effect of its own, such as PetInfoForBaseUI, can
  // still be told to show one.
  virtual void ShowFXU() {}
};

class PetInfoForBaseUI : public PetInfoPage {
 public:
  explicit PetInfoForBaseUI(const Ref<GameObject>& parent);
  void SetData(const Ref<PetItemData>& pet) override;

 private:
  CellPool<PetDestinyItemUI> m_destinies;
  CellPool<PetBasePropertyItemUI> m_properties;
};

// A property before and after the step.
class PetInfoCommonCenterItemUI : public UIBase {
 public:
  using UIBase::UIBase;
  void SetData(const PetPropertyItemData& property, bool isMax, bool isEven);
};

class PetInfoCommonCenterUI : public UIBase {
 public:
  explicit PetInfoCommonCenterUI(const Ref<GameObject>& parent);
  void SetData(const Ref<PetItemData>& pet, PetChildSysType type);
  void ShowFXU();

 private:
  CellPool<PetInfoCommonCenterItemUI> m_rows;
  Ref<GameObject> m_effect;
};

class PetInfoForStrengthenUI : public PetInfoPage {
 public:
  PetInfoForStrengthenUI(Back<PetSys> sys, const Ref<GameObject>& parent);
  void SetData(const Ref<PetItemData>& pet) override;
  // The page has no effect of its own to run; the centre part holds it.
  void ShowFXU() override { m_center->ShowFXU(); }
  void ShowExpChange(float lastExp, float curExp, int levelChange);

 private:
  Ref<PetInfoCommonCenterUI> m_center;
  List<Ref<PetStrengthenItemUI>> m_items = List<Ref<PetStrengthenItemUI>>::New();
};

class PetInfoForStepUI : public PetInfoPage {
 public:
  PetInfoForStepUI(Back<PetSys> sys, const Ref<GameObject>& parent, PetChildSysType type);
  void SetData(const Ref<PetItemData>& pet) override;
  void ShowFXU() override;

 private:
  void ShowCosts(const PetItemData& pet);

  // Fixed at construction: one object serves one kind of step for its whole life.
  const PetChildSysType m_type;
  Ref<PetInfoCommonCenterUI> m_center;
  Ref<PetStarUI> m_stars;  // of the page about them
  Ref<GameObject> m_bottom;
  List<Ref<PetCommonUpItemUI>> m_needs = List<Ref<PetCommonUpItemUI>>::New();
};
