// The player as an angler: stands at the pond of the scene, with a rod in place of the weapon. What is to
// happen after a movement is a call of the screen that shows it, and ends with that.
#pragma once

#include <map>

#include "engine/base/Callback.h"
#include "engine/scene/Component.h"

class CharacterAnimPlayer;
class ClipPlayer;

class FishingPlayerCharacter : public Shared {
 public:
  // Seconds.
  static constexpr double ANI_SHUAIGAN_DURATION = 2.09, ANI_FISHINGWIN_DURATION = 3.15,
                          ANI_FISHINGLOST_DURATION = 2.3;

  explicit FishingPlayerCharacter(Ref<Component> screen) : m_screen(screen) {}

  void Show(std::map<int, const char*> catches);  // the models by item
  void HoldRod(bool hold);
  void StartFishing(Callback<> fishingOver);
  void PlayFishingWin(Callback<> fishingOver, int fishID);
  void PlayFishingLose(Callback<> fishingOver);
  void OnDestroy();

 private:
  void InitPLayerModel(int profession);
  void Play(int clip, const char* rodClip);
  void PlayFor(double seconds, int clip, const char* rodClip, int nextClip, Callback<> then);

  Ref<Component> m_screen;
  std::map<int, const char*> m_showFishingOkFish;
  Ref<CharacterAnimPlayer> m_player;
  bool m_holdsRod = true;
  Ref<ClipPlayer> m_rodAnim;
  Ref<GameObject> m_rodFishPoint;
};
