// DialogUIMgr: the screen of a story's dialogue: who speaks, at the left or the right, the line, and the
// scene behind it, as dark as the line wants it. Each touch is told.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

class Label;
class Picture;
class Widget;
struct DialogContent;

class DialogUIMgr : public Shared {
 public:
  using m_dialogUIHandler = Callback<>;

  DialogUIMgr(Ref<GameObject> uicamera, m_dialogUIHandler callBack);  // hidden at first

  void SetEnable(bool enable) { m_dialogPanel->SetActive(enable); }
  bool GetEnable() const { return m_dialogPanel->IsActive(); }
  void SetDialogContent(const Ref<DialogContent>& content);
  void FlashUITexture(Ref<Picture> _texture);  // of the speaker
  void Uninitiate();

 private:
  void OnDialogPanelClick(Ref<GameObject>) { m_callBack(); }

  Ref<GameObject> m_dialogPanel, m_hero, m_enemy;  // these two: the frames at the left and at the right
  Ref<Label> m_dialogContent;
  Ref<Widget> m_background;
  m_dialogUIHandler m_callBack;
};
