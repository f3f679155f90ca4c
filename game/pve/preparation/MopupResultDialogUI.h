// The window of MopupResultDialog: a list that grows by a box for each sweep.
#pragma once

#include "engine/base/Callback.h"
#include "game/pve/preparation/MopupResultDialog.h"
#include "game/ui/UIBase.h"
#include "game/ui/widgets/ItemNormalData.h"

class DropTipsBoxUI;
class ItemNormalUI;
class MopupResultBoxUI;
class ScrollView;

// One box: a sweep, or the note that all are done.
struct MopupResultData : Shared {
  bool IsFinish = false;
  Text Title, ExpCount, CoinCount;
  List<Ref<ItemNormalData>> rewardDataList = List<Ref<ItemNormalData>>::New();
};

class MopupResultDialogUI : public UIBase {
 public:
  MopupResultDialogUI(Callback<DialogEventType> dialogEventCall, Callback<> continueCall);
  void SetNormalData(MopupButtons buttons, Text left, Text right);
  void SetCloseBtn(bool canUse, bool showContinueBtn);  // until then the player can only skip
  void Show(List<Ref<MopupResultData>> list, bool isDouble);
  void ShowEventCountDesc(int count);

 private:
  void Show(const char* part, bool show) { m_root->Find(part)->SetActive(show); }
  void OnItemEvent(Ref<ItemNormalUI> icon);

  Ref<ScrollView> m_scrollView;
  List<Ref<MopupResultBoxUI>> m_resultBoxList = List<Ref<MopupResultBoxUI>>::New();
  Ref<DropTipsBoxUI> m_dropTipsBox;
};
