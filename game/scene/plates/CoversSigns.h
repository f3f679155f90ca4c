// CoversSigns: a button or panel over a scene. FadesWhenCovered: a sign of the scene, on the screen or
// standing in it, which fades as it comes to lie below one or across the screen's edge, so that none shows by
// halves, or finds no room. Who or what stands there, with all that he holds, comes and goes for the same
// reasons, and while others talk.
#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "game/scene/Settling.h"

class CoversSigns : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override;

  // Nothing covers it, a rectangle in the plane of the UI, and it doesn't lie across the screen's edge.
  static bool LeaveWhole(const Rect& sign, bool isInScene = false);
  static bool HasSpeaker();
  static bool SpeakerLeavesWhole(const Rect& body);

 private:
  FIELDS(CoversSigns);

  void Look();
  bool ReachesOver(const Rect& sign) const;

  bool m_isSpeaker = false;   // somebody's portrait, while he speaks
  bool m_isSign = false;      // itself one on the screen: it covers only those that stand in the scene
  std::vector<Rect> m_areas;  // its parts: what hangs beside a button leaves free what is above that
  Vec2 m_seenAt;              // where it was then
};

class FadesWhenCovered : public Component {
 public:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnLateFrame() override;

  void SetHasRoom(bool hasRoom) { m_hasRoom = hasRoom; }                // for who looks for it himself
  void GoWith(const Ref<FadesWhenCovered>& whose) { m_whose = whose; }  // shown no longer than he
  void NeedSign(const Ref<FadesWhenCovered>& sign) { m_sign = sign; }   // nor he without it
  void KeepInSight() { m_isAlwaysSeen = true; }  // but for when who speaks would cut him

 protected:
  void DropReferences() override { m_whose = m_sign = nullptr; }

 private:
  FIELDS(FadesWhenCovered);

  bool HasRoom();
  bool IsFree();
  bool IsWhole();
  Rect GetArea() const;
  bool IsBody() const;
  void StepUp();
  void Settle();

  float m_stepsUp = 0;         // at the screen's lower edge, at most: for what stands in the scene
  bool m_onlyInTalks = false;  // whatever covers it: the camera would see it askew then
  Vec3 m_foot;                 // where it stands otherwise
  bool m_isCovered = false, m_isWhole = true, m_hasRoom = true, m_isAlwaysSeen = false;
  bool m_isTalk = false;  // which begins and ends at once, as its camera does
  Ref<FadesWhenCovered> m_whose, m_sign;
  Settling m_settling;
  bool m_hasLeft = false;  // since that began
  float m_alpha = 1;
};
