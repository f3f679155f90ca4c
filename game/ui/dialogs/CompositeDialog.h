// CompositeDialog: puts fragments together to whole items, and asks how many:
//
//   CompositeDialog::GetInstance()->Show(PubMethod::GetCompositeDataBySId(sid, count), {this,
//   &BagSys::OnComposite});
//
// The callback gets (true, count), with the dialog still open for the caller to Destroy when the answer has
// come, or (false, 0) when the player closed it. CommandToMake is what it sends then.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Callback.h"
#include "engine/base/Enum.h"
#include "game/ui/TheWindow.h"
#include "game/ui/dialogs/ItemDialogData.h"
#include "game/ui/widgets/CountStepper.h"

class ItemNormalUI;

ENUM(ECompositeEventType, std::int32_t, CloseBtn = 0, CenterBtn = 1, ReduceBtn = 2, AddBtn = 3, MaxBtn = 4)

class CompositeItemDialogUI : public Shared {
 public:
  CompositeItemDialogUI(Ref<GameObject> dialogGO, Callback<ECompositeEventType> dialogEventCall);
  void SetBaseData(const CompositeDialogData& data);
  void SetCompositeCount(int count, int maxCount, int cost);
  void ShowQualityFX(int fashionQuality);
  void HideUI();
  void Destroy();

 private:
  void OnBtnClick(Ref<GameObject> button);
  void OnStep(int step) {
    m_dialogEventCall(step > 0 ? ECompositeEventType::AddBtn : ECompositeEventType::ReduceBtn);
  }

  Ref<GameObject> m_dialogGO;
  Ref<ItemNormalUI> m_debrisUI, m_itemUI;
  Ref<CountStepper> m_stepper;
  Callback<ECompositeEventType> m_dialogEventCall;
};

class CompositeDialog : public Shared, public SingleWindow<CompositeDialog> {
 public:
  using Answer = Callback<bool, int>;

  static Text CommandToMake(const GameClient::SItemData& fragment, int count);
  void Show(Ref<CompositeDialogData> compositeData, Answer dialogEventCall);
  void ShowFashion(Ref<CompositeDialogData> compositeData, Answer dialogEventCall);
  void ShowGeneralFashion(Ref<CompositeDialogData> compositeData, Answer dialogEventCall);
  void Hide();
  void Destroy();

 private:
  void Build(Text prefab);
  void Open(Ref<CompositeDialogData> compositeData, Answer dialogEventCall);
  void OnBtnClick(ECompositeEventType eventType);
  void ChangeCount(ECompositeEventType eventType);
  void Draw();

  Ref<GameObject> m_sysGO;
  Ref<CompositeItemDialogUI> m_sysUI;
  Answer m_dialogEvent;
  int m_compositeCount = 0, m_maxCount = 0;
  Ref<CompositeDialogData> m_compositeData;
};
