// The widgets of EquipSynthesisDialog: the item, the panel beside it, and the strip of opened items.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Value.h"
#include "engine/scene/GameObject.h"
#include "game/ui/widgets/ItemNormalData.h"

class GetPathListUI;
struct GetPathDialogData;

enum class EquipSyhthesisDialogEvent {
  Close = 0,
  CenterClick = 1,
  PathClick = 2,  // PathBoxData
  PathBack = 3,
  CloseSub = 4,
  OpenSubDialog = 5,
  SynthesisEquip = 6,
  TopDragBoxClick = 7,  // the item
  MaterialClick = 8,    // the item
  OneKeySynth = 9,
  Recipe = 10  // in place of where the item lies
};

struct EquipSynthesisDialogData : Shared {
  Ref<ItemNormalData> Item;
  bool IsWorn = false, CanEquip = false;
  Text CenterBtnName, OpenSubBtnName, Descrip, Content2, NeedLevel;
};

struct EquipMaterialData : Shared {
  Ref<ItemNormalData> Item;
  Text SynthesisNeedCount;
};

struct EquipSynthesisNeedData : Shared {
  Ref<ItemNormalData> Item;
  int SynthesisCost = 0;
  bool CanSynthesis = true;     // from what is there
  bool CanOneKeySynth = false;  // when what is missing is made first
  List<Ref<EquipMaterialData>> MaterialList = List<Ref<EquipMaterialData>>::New();
};

class EquipSynthesisDialogUI : public Shared {
 public:
  using Call = Callback<EquipSyhthesisDialogEvent, Value>;

  EquipSynthesisDialogUI(Ref<GameObject> dialogGO, Call eventCall, bool isShowLable);
  void ShowMainPanel(Ref<EquipSynthesisDialogData> data, bool showCenterBtn);
  void OnlyShowMain();
  void PutBack() { Slide(false, true); }  // in the middle again, before it is shown anew
  void ShowtSynthesisPanel(Ref<EquipSynthesisNeedData> data);
  void ShowGetPathPanel(Ref<GetPathDialogData> data, bool canBeMade);
  void ShowTopDrag(const List<Ref<ItemNormalData>>& chain);
  void ShowParticle();

 private:
  void Bind(const char* button, EquipSyhthesisDialogEvent event);
  void FitWindow();
  void Slide(bool isOpen, bool atOnce = false);
  void ShowIcon(const Ref<GameObject>& box, const Ref<ItemNormalData>& item);

  Ref<GameObject> m_dialogGO, m_main, m_synthesis, m_getPath, m_top;
  Ref<GetPathListUI> m_pathList;
  Call m_eventCall;
  bool m_isOpen = false;
  List<int> m_topItems, m_materials;  // of the boxes that show now
};
