// Arrival: how a thing comes that was drawn alone, and how fragments come to their hero. Inks run across the
// night, and the thing strikes before them; something comes with it that tells what kind it is, and whoever
// gains by it. Fragments fly into their hero's dark shape, which takes on its colours as far as he is near;
// by the last one he is there himself.
//
//   float seconds = m_arrival->Show(*box);
//   m_arrival->Hide();
#pragma once

#include <vector>

#include "engine/base/Math.h"
#include "engine/scene/GameObject.h"
#include "game/core/TimerHelper.h"

class RewardBoxUI;
struct RewardBoxData;

class Arrival : public Shared {
 public:
  explicit Arrival(Ref<GameObject> root) : m_root(root) {}
  float Show(const RewardBoxUI& box);  // takes so many seconds
  void Hide();                         // however far it is

 private:
  void ShowThing(const RewardBoxData& data);
  void ShowFragments(const RewardBoxUI& box);
  void Paint(Color ground, Color colour, Color light);
  void Stand(const char* place, const Text& look, Color light);  // so that his face is at its place
  void BurstOut();                                               // who can join, or rise a star
  void After(float seconds, Callback<> call);
  void SoundAfter(float seconds, const Text& sound);

  Ref<GameObject> m_root;
  std::vector<Timer> m_moments;
};
