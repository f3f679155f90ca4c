// Asks whether to pay for a challenge: for the end of the wait, or for one more.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

class ArenaRankCheckUI : public Shared {
 public:
  enum class CheckDialogType : std::uint8_t { ResetChallegeTime = 0, NoSixCard = 1, BuyChallegeCount = 2 };

  void ShowDialog(Callback<> confirm, CheckDialogType type, Text price);
  void HideDialog();
  void Destroy() { ::Destroy(std::exchange(m_checkDialog, nullptr)); }

 private:
  void Build();

  Ref<GameObject> m_checkDialog;
  Callback<> m_callBack;
};
