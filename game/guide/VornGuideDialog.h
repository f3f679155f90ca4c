// What shows a lesson on the screen: everything is dark but for what the player is to touch, with a hand, an
// arrow or a tip beside it. It makes way for whatever comes over that. While the lesson waits, all touches
// can be kept away. It also has a small window with a text and one button.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Task.h"

class BoxCollider2D;
class Label;
class Panel;
class TakesEnter;
class Widget;
struct GuideBtnInfoData;

class VornGuideDialog : public Shared {
 public:
  // A rectangle of the UI or over the scene, as a collider has it.
  struct Target {
    Vec2 size, center;
    Vec3 lossyScale, position;
  };

  explicit VornGuideDialog(Callback<> skip);

  void ShowGuideDialog(Ref<BoxCollider2D> btn, Ref<GuideBtnInfoData> btnInfo);
  void ShowGuideDialog(const Target& target, Ref<GuideBtnInfoData> btnInfo);
  void ShowTextDialog(Text text, Callback<> guideTexCall);
  void HideTextDialog() { m_guideTextGO->SetActive(false); }
  void HideAllGuideTool();  // all that marks; what is dark stays so
  void ShowCenterCollider(bool show) { m_centerCollider->SetActive(show); }
  void KeepAllAway();  // until it points at something
  void HideGuideDialog();
  bool IsOpenVornGuideDialog() const { return m_dialogGO && m_dialogGO->IsActiveInHierarchy(); }

 private:
  void Show(const Target& target, Ref<BoxCollider2D> btn, Ref<GuideBtnInfoData> btnInfo);
  Task ShowGuideDialogAnsy(Target target, Ref<GuideBtnInfoData> btnInfo);
  void PointAt(const Target& target, const Ref<GuideBtnInfoData>& btnInfo);
  void SetPosDependInner(const Ref<GuideBtnInfoData>& btnInfo);
  void HideMarks();
  void ShowTip(const Ref<GuideBtnInfoData>& btnInfo);
  void ShowMarker(const Ref<GuideBtnInfoData>& btnInfo);
  void BobArrow();
  void SetTarget(Ref<BoxCollider2D> btn);
  void OnTouchedBeside(Ref<GameObject>);

  int m_touchesBeside = 0;
  Callback<> m_guideTexCall;
  Ref<BoxCollider2D> m_btn;  // the target
  Ref<TakesEnter> m_key;     // of a target that had none
  Ref<GameObject> m_dialogGO, m_mainPanelGO, m_guideTextGO, m_centerCollider, m_topRight, m_hand, m_arrow;
  Ref<Widget> m_left, m_right, m_top, m_buttom, m_inner;
  Ref<Panel> m_panel;
  Ref<Label> m_contentLabel;
};
