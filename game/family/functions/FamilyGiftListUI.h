// FamilyGiftListUI: two pages of the hall: what the family gives its members, and what they do together. Each
// row leads there.
#pragma once

#include "game/family/functions/FamilyGiftDataMap.h"
#include "game/family/hall/FamilyTypes.h"
#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"

class FamilyGiftInfo : public UIBase {
 public:
  explicit FamilyGiftInfo(Ref<GameObject> row);
  void SetData(const Ref<FamilyGiftData>& data, bool grayBg);
  void SetBtnBgActive(bool grayBg);  // a grey button only says why
  void ShowRedPoint(bool active);
  const Ref<FamilyGiftData>& Data() const { return m_data; }

 private:
  void OnOpen();

  Ref<FamilyGiftData> m_data;
  bool m_grayBg = false;
};

class FamilyGiftListUI : public UIBase {
 public:
  explicit FamilyGiftListUI(Ref<GameObject> page);
  void ShowItemPoint(bool waits, FamilyGiftType type, bool isOpen);

 private:
  CellPool<FamilyGiftInfo> m_list;
};

class FamilyActivityListUI : public UIBase {
 public:
  explicit FamilyActivityListUI(Ref<GameObject> page);
  void ShowRedPoint(bool waits, FamilyFuncType type, bool isOpen);
  void ShowSystems();  // those that open by a rule of their own

 private:
  CellPool<FamilyGiftInfo> m_list;
};
