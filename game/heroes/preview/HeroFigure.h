// HeroFigure: a hero who stands before a camera of his own: screens show its picture, and turn him with a
// finger on the widget of the given name. Its owner destroys it.
#pragma once

#include "game/core/TimerHelper.h"

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

class CharacterAnimPlayer;
class Clip;
class Picture;
struct GameCard;

class HeroFigure : public Shared {
 public:
  explicit HeroFigure(Text turnArea, bool isPainted = true);  // as his card draws him, else as he fights
  Ref<Picture> GetPicture() const;
  void Show(const Ref<GameCard>& card);  // in what he wears; none, or one without a model, shows nobody
  void SetStar(int star);                // the glow of his weapon
  // Shows off once, then stands again and calls back. False while he does so already, or can't.
  bool ShowOff(Callback<> end);
  void Destroy();

 private:
  void Clear();

  const Text m_turnArea;
  const bool m_isPainted;
  Ref<GameObject> m_camera;
  Ref<CharacterAnimPlayer> m_player;
  List<Ref<Clip>> m_clips = m_clips.New();  // to stand, and to show off
  Timer m_timer;
};
