// UpgradeSelfBoxUI: the ways in which a player can grow after a defeat, as buttons: the lord, the heroes, the
// runes. The screens after a battle hold one, and so does UpgradeSelfDialog.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "game/battle/hud/IBattleUICallBack.h"

class UpgradeSelfBoxUI : public Shared {
 public:
  UpgradeSelfBoxUI(Ref<GameObject> box, Callback<UpgradeSelfBtnType> btnCall);
  void Show(bool show) { m_gameObject->SetActive(show); }
  void SetRuneShow(bool show) { ShowButton("Btn_Rune", show); }
  void SetPlayerShow(bool show) { ShowButton("Btn_Player", show); }

 private:
  void ShowButton(const char* name, bool show);  // the others close the gap

  Ref<GameObject> m_gameObject;
};
