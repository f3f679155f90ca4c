// What the fish pond and the fishing contest have in common on the screen: an angler, and a ring that shrinks
// after the cast. Who touches it while it is small pulls something out. A cast is answered once.
//
// Then the result is shown; a touch on it calls for the next rod.
#pragma once

#include <map>

#include "engine/base/Callback.h"
#include "engine/base/Enum.h"
#include "game/ui/UIBase.h"

class ClipPlayer;
class FishingPlayerCharacter;

// What the buttons of both say.
ENUM(FishingBtnEvent, std::int32_t, fising = 0, reset = 1, start = 2, back = 3, getmaxRod = 4, addVigor = 5,
     friend_ = 6, isSelectMax = 7, closeDialog = 8, addCoin = 9, addmoney = 10, closeSys = 11,
     startNormalFishing = 12, startSeniorFishing = 13, buySeniorRod = 14, buyNormalRod = 15, showRank = 16,
     showTips = 17)

class FishingScreen : public UIBase {
 public:
  using ButtonCall = Callback<FishingBtnEvent>;

  void GoFishing();
  void ShowHintPanel();  // closing it casts
  void OnUpdate();
  void resetCoin();  // the currencies
  void Destroy() override;
  void showMainCameraGo(bool show);  // else the one for celebrations

 protected:
  FishingScreen(Text tree, const char* ringClip, ButtonCall call, Callback<bool> pulled);
  void Bind(std::initializer_list<std::pair<const char*, FishingBtnEvent>> buttons);
  void ShowPlayerModel(std::map<int, const char*> catches);
  void HoldRod(bool hold);
  void ShowFish(const std::array<int, 3>& items, const std::array<int, 3>& counts, bool withIcons);
  void HideResult();
  // 0 for a catch that isn't known.
  void ShowResult(bool isWin, int item);
  virtual void ShowOutcome(bool isWin) = 0;

 private:
  void Pull(bool isHit);
  void StartRing();
  void ShowRipple(bool show, double after);
  void ShowCatch();
  void BindTips(const char* icon, int index);

  const char* m_ringClip;
  ButtonCall m_call;
  Callback<bool> m_pulled;
  Ref<ClipPlayer> m_ring;
  Ref<FishingPlayerCharacter> m_angler;
  std::array<int, 3> m_fish{};
  bool m_isPlaying = false;  // the ring shrinks, and nobody has touched it
};
