// How many fragments of an outfit to buy, for diamonds.
#pragma once

#include "engine/base/Callback.h"
#include "game/core/Chosen.h"
#include "game/ui/UIBase.h"
#include "game/ui/widgets/CountStepper.h"

class FashionBuyFragDialog : public UIBase {
 public:
  FashionBuyFragDialog(Ref<GameObject> parent, Callback<int> buy);
  void Show(int price);  // of one
  void Enable(bool enable) override;
  void Destroy() override;

 private:
  void Refresh();
  void OnStep(int step);

  Chosen<int> m_count{"fragments", 1};
  int m_price = 0;
  Ref<CountStepper> m_stepper;
};
