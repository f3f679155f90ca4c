// FamilySalaryUI: what the family pays its members: a small window in which they take it.
#pragma once

#include "game/core/TheOne.h"
#include "game/ui/UIBase.h"

struct SalaryData {
  SalaryData();
  bool m_get = true;  // some waits for the player
  int m_salary = 0;
};

class FamilySalaryUI : public UIBase, public Single<FamilySalaryUI> {
 public:
  void openUI();
  void SetData(const SalaryData& data);
  void HideUI();

 private:
  void OnClick();
};
