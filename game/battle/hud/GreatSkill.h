// GreatSkill: who casts one sweeps in, as large as he is drawn, before ink in the colour of his realm, while
// its name is struck beside him. He strikes, and leaves over the first frames of the blow, which has a scene
// of its own: there the name stands upright at the edge until the blow has landed.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/battle/flow/SkillScene.h"

class BattleHeroEntity;
class Panel;
class Picture;
class VNCameraMgr;

class GreatSkill : public Shared {
 public:
  explicit GreatSkill(Ref<VNCameraMgr> camera);
  void Destroy();

  static bool IsThereOf(const Text& model);  // a picture that shows him so
  static bool MayBeMirrored(const Text& model);
  // He strikes to that side of the screen. Of who isn't drawn there is only the skill's name.
  void Show(const BattleHeroEntity& caster, const Text& name, bool toRight);
  void End();                              // at once
  // Somebody has taken so much of its blow. The sum of several is written below the place of its name.
  void AddDamage(int damage);
  void HideSum();
  void HideSumAfter(double seconds);
  SkillScene& Scene() { return m_scene; }  // prepared by then

 private:
  void Paint(const Text& model, const Ref<Picture>& hero, const PubMethod::Inks& inks);
  void StrikeName(const Text& name, Color colour, bool toRight);
  void SetNameAside(const PubMethod::Inks& inks, bool toRight);
  void FadeName();
  void HideCaster();
  void WriteSum();

  Ref<GameObject> m_root;
  Ref<Camera> m_field;
  Ref<Panel> m_clock;
  SkillScene m_scene;
  int m_sum = 0, m_summed = 0;  // of so many
};
