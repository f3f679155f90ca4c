// LobbyNpc: an NPC's plate, which follows its head on the screen: name, trade, marks and a speech bubble.
#pragma once

#include "engine/scene/Listed.h"

class Camera;
class Label;
class Sprite;
class UprightOnScreen;

class LobbyNpc : public Listed<LobbyNpc> {
 public:
  // Whose plate lies there, or none.
  static Ref<GameObject> NamedAt(Vec3 worldPoint);

  // Only the first call makes the plate; later ones show it again as it is.
  void Init(Text spriteName, Ref<Camera> sceneCamera, Text info);
  void ShowWarning(bool show, bool showAttack);  // something waits there; a fight goes on there
  void SetWarningOffsetAndSize(Vec3 offset, Vec3 scale);
  void ShowBubble(bool show, Text text, float bubbleY, float labelY);  // no text: the last one
  void ShowUiObj(bool show);
  void SetLabelColor(Color color);
  void SetPosition(Vec3 position);
  Ref<GameObject> GetUiGo() const { return m_uiGo; }
  void DestroyAll();  // the plate only; marks and bubble lie on it

  bool IsDisplayDouble() const { return m_isDisplayDouble; }
  void SetDisplayDoubleStatu(bool display) { m_isDisplayDouble = display; }

  void OnLateFrame() override;
  void OnDestroyed() override { DestroyAll(); }

 protected:
  void DropReferences() override;

 private:
  Ref<Camera> m_scenceCam;
  Ref<UprightOnScreen> m_upright;
  Ref<GameObject> m_head, m_uiGo, m_markSprite, m_uiAttack, m_bubble;
  Ref<Sprite> m_nameSprite;
  Ref<Label> m_infoLabel;
  Vec3 m_roomForHat;              // measured once, for signs don't nod
  bool m_isDisplayDouble = true;  // may announce double rewards
};
