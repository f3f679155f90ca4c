// What one sweep has brought.
#pragma once

#include <array>

#include "engine/base/Callback.h"
#include "game/ui/UIBase.h"

class ItemNormalUI;
struct MopupResultData;

class MopupResultBoxUI : public UIBase {
 public:
  // itemEvent: an item's icon is held, or it is let go: none.
  MopupResultBoxUI(Ref<GameObject> parent, Callback<Ref<ItemNormalUI>> itemEvent);
  void Show(Ref<MopupResultData> data, bool isDouble);

 private:
  void Show(const char* part, bool show) { m_root->Find(part)->SetActive(show); }
  void SetAmount(const char* label, Text amount);  // hides its row for "0"

  std::array<Ref<ItemNormalUI>, 10> m_rewardBoxList;
};
