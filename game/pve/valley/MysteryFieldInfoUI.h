// MysteryFieldInfoUI: a stage to choose, in the mystery valley and in the vaults.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "game/pve/valley/MysteryValleyData.h"

class Label;
class Sprite;
class TweenAlpha;

class MysteryFieldInfoUI : public Shared {
 public:
  using Fields = List<Ref<MysteryFieldInfoUI>>;

  MysteryFieldInfoUI(Ref<GameObject> field, Callback<int> callBack);
  static Fields AllIn(const Ref<GameObject>& grid, const Callback<int>& callBack);
  // Fills the slots, hides those that are left, and lets the last open stage shine. Its object, or none.
  static Ref<GameObject> Show(const Fields& slots, const List<MysterySceneFieldData>& fields);

  void SetInfo(const MysterySceneFieldData& field);
  void Hide() { m_fieldGo->SetActive(false); }
  void FXUActive(bool show);  // shines
  Ref<GameObject> GetObject() const { return m_fieldGo; }

 private:
  Ref<GameObject> m_fieldGo;
  Ref<Sprite> m_fieldFg;
  Ref<Label> m_fieldLevel;
  Ref<TweenAlpha> m_Tween;  // on the frame that open stages have
  int m_fieldID = 0;
  Callback<int> m_callBack;
};
