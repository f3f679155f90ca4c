// A debater as a figure in the scene: gestures, effects, sounds, and a face that the camera looks at closely.
#pragma once

#include "engine/scene/GameObject.h"
#include "engine/scene/Task.h"

class CharacterAnimPlayer;
class Component;
struct SwearingCardData;

class SwearingFigure : public Shared {
 public:
  static constexpr double closeUp = 1;  // seconds that the camera stays at who strikes

  // Its moves are tasks of the component, and end with it.
  SwearingFigure(int hero, const char* place, Ref<Component> tasks);
  void Destroy();
  void Update();  // each frame: it stands when a gesture has ended

  Text Model() const { return m_model; }
  void Play(const Text& action);
  void showEffect(const Text& name);
  void Strike(Ref<SwearingCardData> card);
  void Flash();
  void SetAngry(bool isAngry);
  void Die();

 private:
  Ref<GameObject> MakeEffect(const Text& name);
  void setFace(const Text& suffix);
  Task ShowStrike(Ref<SwearingCardData> card);
  Task showCameraEffect(Ref<SwearingCardData> card);
  void ShowFor(double seconds, Ref<GameObject>& kept, const Text& name);
  Task Fade(Ref<GameObject> effect, double seconds);

  Ref<Component> m_tasks;
  Text m_model;
  Ref<CharacterAnimPlayer> m_role;
  Ref<GameObject> m_targetFx, m_angryObj, m_deuce, m_effectCameraObj;
  bool m_isDead = false;
};

void PlaySwearingSound(const Text& name);  // nothing for ""
