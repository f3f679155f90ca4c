// HeroSpeakDialog: the bubble in which a hero says a line of the story during a battle. It hides by itself
// after the line's time and then calls back; hidden before, it doesn't. While all speeches are hidden, it
// keeps its time, but doesn't come back if one could read it before.
#pragma once

#include "engine/scene/Component.h"

class Camera;
class Label;
class Sprite;

class HeroSpeakDialog : public Component {
 public:
  void SetContents(const Text& str, float time, Callback<> action);     // shows nothing yet
  void Show(const Ref<Camera>& scene, const Ref<GameObject>& speaker);  // anew: for the whole time again
  void End();                                                           // as when the time is over
  void Interrupt();                                                     // by what hides all speeches

  void OnCreated() override;
  void OnFrame() override;

 protected:
  void DropReferences() override {
    m_action.Clear();
    m_scene = nullptr;
    m_speaker = nullptr;
  }

 private:
  void StandBySpeaker();

  Ref<Camera> m_scene;
  Ref<GameObject> m_speaker, m_tip;
  Vec3 m_seenFrom;  // when it got its place
  Ref<Label> m_dialogLabel;
  Ref<Sprite> m_dialogBackground;
  float m_showLength = 0, m_left = 0;  // seconds of game time
  Listeners<> m_action;
};
