// PlayerSys: the lord's own screen. It has five pages: clothes, wings, the star chart, the war souls and the
// artifact. The pages are made when they are first shown, and go with the screen; answers of the native
// library reach them through it.
#pragma once

#include "game/appearance/lord/PlayerPredefine.h"
#include "game/core/Chosen.h"
#include "game/core/SubSysBase.h"

class ArtifactSys;
class PlayerFashionSys;
class PlayerStarSys;
class PlayerSysUI;

class PlayerSys : public SubSysBase {
 public:
  PlayerSys();

  void EnterSys(double time, Ref<ChangeSysPara> para) override;
  void UpdateSys(double time) override;
  void ExitSys() override;
  void RegisterHandler() override;

  // --- What the pages and the tabs ask for.
  void Back();
  void ChangeSubSys(PlayerSubState state);
  void ShowToggles(bool show);
  void ShowTicket(bool show);
  void ShowSubSysTips();
  Ref<PlayerFashionSys> Wardrobe() const;  // while the screen is there

 private:
  void ShowSubSysToggles();
  void ShowCurPanel();
  void DestroyOthers(PlayerSubState shown);
  void HandleStarUp(int level, int star);
  void HandleWorn(std::uint8_t place);
  void HandleClothesWorn(std::uint8_t place, int old, int worn);
  void HandleTakenOff();
  void HandleMoved(int type, int result, std::uint8_t from, std::uint8_t to);
  void HandleShowAppearance();
  void HandleBought(List<int> ids);
  void HandleSold();
  void HandleFused(std::uint8_t quality, int id);
  void HandleFusedMany(List<int> succeeded, List<int> failed);
  void HandleUpgraded(std::uint8_t kind, int id);
  void HandleStoneFused(int id, int count);
  void HandleComposed(int item, int effect);
  void HandleArtifact(int type, int result, int times);

  Ref<PlayerSysUI> m_ui;
  Chosen<PlayerSubState> m_curState{"page", PlayerSubState::Clothes};
  Ref<PlayerStarSys> m_stars;
  Ref<PlayerFashionSys> m_fashion;
  Ref<ArtifactSys> m_artifact;
};
