// PlayerWink: lets the face of a model blink: the picture of its face is changed for the one with closed
// eyes.
#pragma once

#include "engine/scene/Component.h"

class Material;
class Picture;

class PlayerWink : public Component {
 public:
  // The face's materials are called after the model, with these endings; so is the part that wears them.
  Text PathPre = "PlayerFace/", RulesNormalEnd = "_Face", RulesEnd = "_Face_Closeeye", RulesObjEnd = "_Face";
  float IntervalTime0 = 1, IntervalTime1 = 3;  // seconds with open eyes, in turns
  float CircleTime = 0.1f;                     // and with closed ones

  void OnCreated() override;
  void OnStart() override;
  void OnFrame() override;

 protected:
  void DropReferences() override { m_changeObj = nullptr; }

 private:
  void Open(bool isOpen);

  Text m_name;  // of the model
  Ref<Picture> m_textureNormal, m_texture1;
  Ref<Material> m_changeObj;  // none for a face that wears an expression
  float m_curUseTime = 0, m_lastTime = 0;
  bool m_isNormal = true;
};
