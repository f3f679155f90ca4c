// The rules of debates, a page for each tab.
#pragma once

#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"

struct SwearingDescriptionData;

class SwearingToggleData : public UIBase {
 public:
  using UIBase::UIBase;
  void Show(Ref<SwearingDescriptionData> page, Callback<> touched);
  void Choose(bool isChosen);
};

class UiSwearingDescription : public UIBase {
 public:
  UiSwearingDescription();
  void FlashToggle();  // shows it, with the first page

 private:
  void OnToggleClick(Ref<SwearingDescriptionData> page);
  void FlashLable(const SwearingDescriptionData& page);

  CellPool<SwearingToggleData> m_leftToggleList;
  CellPool<UIBase> m_rightLabelList;
  Ref<SwearingDescriptionData> m_page;
};
