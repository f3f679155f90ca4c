// What one sweep has brought.
#pragma once

#include <array>

#include "engine/base/Callback.h"
#include "game/ui/UIBase.h"

class ItemNormalUI;
struct ItemNormalData;
struct MopupResultData;

class MopupResultBoxUI : public UIBase {
 public:
  // itemEvent: an icon is held (true), where its note belongs, and the item; or it is let go.
  MopupResultBoxUI(Ref<GameObject> parent, Callback<bool, Vec3, Ref<ItemNormalData>> itemEvent);
  void Show(Ref<MopupResultData> data, bool isDouble);

 private:
  void Show(const char* part, bool show) { m_root->Find(part)->SetActive(show); }
  void SetAmount(const char* label, Text amount);  // hides its row for "0"

  std::array<Ref<ItemNormalUI>, 10> m_rewardBoxList;
};
