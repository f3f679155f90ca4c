// The windows of the pets' system: how many to put together, setting free, another name, exchanging
// fragments, whom to protect, and what a step of growth has brought. They tell the system what the player
// chose; it decides, and hides them.
#pragma once

#include "abi/RecordNames.h"
#include "game/pets/keeping/PetCommonItemUI.h"
#include "game/pets/keeping/PetStarUI.h"
#include "game/ui/CellPool.h"

class ItemNormalUI;
class NormalCardHeadUI;
class PetSys;
struct NormalCardHeadData;

class PetDialogUI : public UIBase {
 protected:
  // What is called `closers` hides it.
  PetDialogUI(Text tree, Back<PetSys> sys, std::initializer_list<const char*> closers);
  Back<PetSys> m_sys;
};

class PetSynthesisDialogUI : public PetDialogUI {
 public:
  explicit PetSynthesisDialogUI(Back<PetSys> sys);
  void SetData(const Ref<PetFragmentData>& fragment, int max);

 private:
  void SetCount(int count);

  int m_curNum = 0, m_maxNum = 0, m_needed = 0;  // fragments, for each
};

class PetDecompositionDialogUI : public PetDialogUI {
 public:
  explicit PetDecompositionDialogUI(Back<PetSys> sys);
  void Show(Text question, List<Ref<GameClient::PlayerReward>> rewards);

 private:
  CellPool<ItemNormalUI> m_rewards;
};

class PetChangeNameDialogUI : public PetDialogUI {
 public:
  explicit PetChangeNameDialogUI(Back<PetSys> sys);
  void Show();
};

class PetFragmentExchangeDialogUI : public PetDialogUI {
 public:
  explicit PetFragmentExchangeDialogUI(Back<PetSys> sys);
  void SetData(Ref<PetCommonUpItemData> universal, Ref<PetCommonUpItemData> own);
  void ShowFXU(bool isOne);
};

struct PetCardSelectItemData : Shared {
  Ref<NormalCardHeadData> normalCardHeadData;
  Text occupation, influence;
  int fightVal = 0;
  bool showCorner = false;  // a destiny ties them
};

class PetCardSelectItemUI : public UIBase {
 public:
  explicit PetCardSelectItemUI(Ref<GameObject> go);
  void SetData(const Ref<PetCardSelectItemData>& data);

  Callback<int> chosen;

 private:
  Ref<NormalCardHeadUI> m_head;
};

class PetCardSelectDialogUI : public PetDialogUI {
 public:
  explicit PetCardSelectDialogUI(Back<PetSys> sys);
  void SetData(List<Ref<PetCardSelectItemData>> heroes);

 private:
  CellPool<PetCardSelectItemUI> m_heroes;
};

struct PetLevelUpDialogData : Shared {
  bool isAwakening = false;  // else a star
  Ref<PetCommonItemUIBaseData> petData;
  List<Ref<PetPropertyItemData>> itemsDataList;
  int newLevel = 0;
};

class PetLevelUpDialogUI : public PetDialogUI {
 public:
  explicit PetLevelUpDialogUI(Back<PetSys> sys);
  void SetData(const Ref<PetLevelUpDialogData>& data);

 private:
  CellPool<UIBase> m_rows;
};
