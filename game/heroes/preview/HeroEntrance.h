// HeroEntrance: how somebody comes who joins, before his page. Who isn't rare is painted on paper first, and
// steps out of it; a rare one shows what he holds and strikes, and round both one sees the blow of their
// great skill. Of a great one it is asked who he is: his sign burns, his shadow strikes before the moon, and
// his eyes alone are seen; then he turns round there, with what goes with him. At last the painting of his
// card fills the screen, and becomes his card.
#pragma once

#include <vector>

#include "abi/EnumNames.h"
#include "engine/base/Math.h"
#include "engine/scene/GameObject.h"
#include "game/core/TimerHelper.h"

class Picture;

class HeroEntrance : public Shared {
 public:
  static constexpr int Rare = 3, Great = 4;  // first stars

  struct Hero {
    Text look, name;
    GameClient::EForceType realm{};
    int stars = 0;
    Ref<Picture> cutIn;
  };

  HeroEntrance(const Ref<GameObject>& dialog, const Hero& hero);
  float AskWhoItIs();  // each answers how many seconds it takes
  float Come();
  float Stand();  // a rare one who comes again
  void Stop();    // whatever would still come

 private:
  void PaintPlace();
  void PrepareBlow();
  void BringCompanion();
  void ShowCompanion(Color color, float lower, float flying);  // by so much, or at that height
  void Mirror();
  void StirInTheDark();
  void ShowHeld(bool isNear);
  void BeginBlow(float seen);  // when he himself is seen
  void Strike();
  void RidePast();
  void StrikeName();
  void StampStars(Vec2 middle);
  void After(float seconds, Callback<> call);
  void SoundAfter(float seconds, const Text& sound, float volume = -1);  // below 0: the usual one

  const Ref<GameObject> m_dialog;
  const Hero m_hero;
  const bool m_isGreat;  // and mirrored, so that he isn't seen as in the tavern
  Color m_ink;           // that of his realm, or gold
  bool m_companionStands = false, m_companionIsNear = false;
  Ref<GameObject> m_blow;  // none for a great one, and for who has none
  std::vector<Timer> m_moments;
};
