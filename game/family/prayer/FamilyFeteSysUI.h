// The prayer's screen over its scene: how often one may still pray, what it costs, and what all received.
#pragma once

#include "game/family/prayer/FamilyFeteSysData.h"
#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"

class FamilyFeteSys;

class FamilyFeteSysUI : public UIBase {
 public:
  explicit FamilyFeteSysUI(FamilyFeteSys* owner);
  void SetData(const Ref<FamilyFeteSysData>& data);
  void SetLogs(const List<Text>& lines);
  void SetCantClickBtnState(const Text& text);
  void SetEmptyTips(bool show, const Text& content = "");  // what the sage says

 private:
  CellPool<UIBase> m_logs;
  bool m_freshLog = true;  // nobody is moving the list
  FamilyFeteErrorType m_type = FamilyFeteErrorType::None;
};
