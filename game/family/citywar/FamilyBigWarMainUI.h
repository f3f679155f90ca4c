// What lies over the map of the city war: its stage and how long that lasts, the towns of the player's
// family, all towns by their regions, and the ways to everything else.
#pragma once

#include "abi/Types.h"
#include "game/core/Chosen.h"
#include "game/family/citywar/FamilyBigWarScrollStateItem.h"
#include "game/family/citywar/IFamilyBigWarSys.h"
#include "game/family/citywar/TownOverviewHead.h"
#include "game/ui/UIBase.h"

class ClipPlayer;

class FamilyBigWarMainUI : public UIWarBase {
 public:
  FamilyBigWarMainUI(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback);

  virtual void RefreshStateInfo(const Ref<PBroadcastFamWarStage>& stateInfo);
  void RefreshQuickWayMenuStatus(const List<Ref<PFamMyCity>>& townStatusList);  // sorts the list, too
  static int SortQuickMenu(const Ref<PFamMyCity>& leftCity, const Ref<PFamMyCity>& rightCity);
  float ShowTownHeads(bool show, bool fast);  // the seconds that it takes
  void ShowScroll(bool show, bool fast);      // the regions
  bool IsScrollOpen() const { return m_isScrollOpen; }

  void Destroy() override;
  void UpdateSec() override;

 protected:
  void OnNew() override { InitScroll(); }
  virtual void InitScroll();
  void HideOtherStates(Text stateName);
  void RePosition();

  Ref<IFamilyBigWarSys> m_callback;
  List<Ref<GameObject>> m_scollItems = m_scollItems.New();
  List<Ref<FamilyBigWarScrollStateItem>> m_scrollStateItems = m_scrollStateItems.New();
  Ref<PBroadcastFamWarStage> m_warState;

 private:
  void Bind();
  void ReposScrollView();
  static float PlayFold(const Ref<ClipPlayer>& player, const Text& clip, bool fast);

  List<Ref<TownOverviewHead>> m_townOverviewHeads = m_townOverviewHeads.New();
  Chosen<bool> m_isMenuOpen{"menu of towns"};
  Chosen<bool> m_isScrollOpen{"list of towns", true};
  bool m_bInit = false;  // the menu had towns before
};
