// LeftBoxUI: one head in the row that shows who acts when. It lies in a slot and can glide from there to the
// place of another one; new data put it back.
#pragma once

#include "engine/scene/GameObject.h"
#include "engine/scene/Task.h"

class Sprite;
class TweenPosition;
struct LeftBoxUIData;

class LeftBoxUI : public Shared {
 public:
  // Without a slot it is moved itself.
  LeftBoxUI(Ref<GameObject> boxGO, Ref<GameObject> parent);

  void SetData(const Ref<LeftBoxUIData>& data);  // none hides it
  void Hide();
  int GetId() const { return m_id; }
  bool IsActive() const { return m_boxGO->IsActive(); }
  void ShowSelectBox(bool show) { m_selectGO->SetActive(show); }

  Vec3 GetLocalPos() const { return m_boxGO->LocalPosition(); }
  Vec3 GetParentLocalPos() const { return m_parent->LocalPosition(); }
  void MoveParent(float way);  // so far from its usual place

  // Both call back at their end. Who passes others travels above the row.
  void PlayTween(Vec3 from, Vec3 to, bool inRow, const Callback<>& onFinish);
  void Fall(const Callback<>& onFinish);  // out of the row

 private:
  void Rest();
  void OnTweenFinish();
  Task FallDown();

  Ref<GameObject> m_boxGO, m_parent, m_selectGO;
  Ref<Sprite> m_bgSprite, m_headSprite, m_tagSprite;
  Ref<TweenPosition> m_tweenPos;
  Callback<> m_onFinish;
  bool m_showAlways = false;  // the tag, after a move too
  int m_id = 0;               // of the unit
  float m_defaultX;
  int m_falling = -1;
};
