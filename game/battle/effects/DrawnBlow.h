// DrawnBlow: the drawn shapes of a great blow. They move in a picture 16 wide and 9 high that always faces
// the camera and fills what it sees, with its origin at those who are struck. Others face it where one of
// them is.
#pragma once

#include "engine/scene/Component.h"

class MeshRenderer;
class SkillScene;

class DrawnBlow : public Component {
 public:
  bool hasWriting = false;  // else it is mirrored when the blow comes from the right
  bool isOnEach = false;    // it strikes one of them, and is as large as he is
  float varies = 0;         // so much faster or slower than the others' it then goes on, the other way round

  void OnEnabled() override { m_isPlaced = m_isInScene = false, m_passed = 0; }
  void OnLateFrame() override;
  static bool IsWord(const MeshRenderer& shape);  // a part of this name: it is never mirrored

 private:
  void TurnWords() const;
  void Pace(const SkillScene* scene);
  void Leave(bool isInScene);

  bool m_isPlaced = false, m_isMirrored = false, m_isInScene = false;
  float m_passed = 0;  // seconds
  float m_own = 0;     // from -1 to 1, another one for each
};
