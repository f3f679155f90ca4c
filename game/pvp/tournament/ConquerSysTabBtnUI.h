// A tab of the tournament's main screen, and one of those that sort heroes.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

class ConquerSysTabBtnUI : public Shared {
 public:
  struct Looks {
    const char *chosen, *other;  // sprites
  };
  static constexpr Looks main{"momentum_3", "momentum_2"}, types{"momentum_20", "momentum_19"};

  // The callback gets its number, and whether it is chosen already.
  ConquerSysTabBtnUI(Ref<GameObject> root, int id, const Looks& looks, Callback<int, bool> clicked);
  void Select(bool isSelected);

 private:
  Ref<GameObject> m_root;
  const Looks& m_looks;
  bool m_isSelect = false;
};
