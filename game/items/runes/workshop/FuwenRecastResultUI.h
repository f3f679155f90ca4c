// The outcome of a recast: the rune as it is and as it would be. The player keeps the new one, tries again,
// or leaves it.
#pragma once

#include "engine/base/Callback.h"
#include "game/items/runes/FuWenSysItemUI.h"

class FuWenPropsListUI;

class FuwenRecastResultUI : public Shared {
 public:
  FuwenRecastResultUI(const Ref<GameObject>& parent, Callback<> recast);
  void Show(const Ref<FuWenSysItemData>& original, const Ref<FuWenSysItemData>& recast, Text costVal);
  void ShowAgainEffect();
  void SetCostValue(Text costVal);
  void ReCastBtnEnable() { Wait(false); }
  bool IsThere() const { return static_cast<bool>(m_ui); }

 private:
  struct Side {
    Ref<FuWenSysItemUI> item;
    Ref<FuWenPropsListUI> props;
  };
  Side SideOf(const char* name) const;
  static void Fill(const Side& side, const Ref<FuWenSysItemData>& rune);
  void Wait(bool waits);  // for the next outcome: nobody can keep it before it shows
  void Keep();
  void Leave();
  void Decline();

  Ref<GameObject> m_ui;
  Side m_original, m_recast;
  int m_runeID = 0;
  int m_outcomes = 0;               // shown so far
  bool m_recastBtnDisable = false;  // until the next outcome shows
};
