// After the war: its three best players as figures, and the final score.
#pragma once

#include "abi/RecordNames.h"
#include "game/ui/UIBase.h"

class CharacterAnimPlayer;
class FamilyWarRestMgr;
class FamilyWarSys;
struct PlayerModelInfoData;

// What one place shows, taken from the server's record once, so that the panel needs no access to
// the record.
struct FamilyWarRestRankData : Shared {
  explicit FamilyWarRestRankData(const Ref<FamilyWarToplistPlayerInfo>& player);

  Text playerName = "", familyName = "";
  int score = 0;
  // Unset when there was no player; the place then shows no new figure.
  Ref<PlayerModelInfoData> infoData;
};

class FamilyWarRestPanelPlayerUI : public UIBase {
 public:
  explicit FamilyWarRestPanelPlayerUI(Ref<GameObject> place);
  void Destroy() override;
  // The stand is the spot in the camera object, not a part of the panel.
  void SetData(const Ref<FamilyWarRestRankData>& data, const Ref<GameObject>& stand);
  void SetModel(const Ref<PlayerModelInfoData>& model, const Ref<GameObject>& stand);
  void SetEmpty();

 private:
  void SetTexts(const Text& name, const Text& family, const Text& score);

  // Has to be uninstantiated before it is let go or replaced, as SetModel and Destroy do.
  Ref<CharacterAnimPlayer> m_player;
};

class FamilyWarRestPanelUI : public UIBase {
 public:
  FamilyWarRestPanelUI(Ref<GameObject> root, Ref<FamilyWarRestMgr> callback);
  void Destroy() override;
  void SetData(const List<Ref<FamilyWarRestRankData>>& list);  // none empties all places

 private:
  // Filled by the constructor with a fixed number of places, on which SetData relies.
  List<Ref<FamilyWarRestPanelPlayerUI>> m_familyWarRestPanelPlayerUIList =
      m_familyWarRestPanelPlayerUIList.New();
  Ref<GameObject> m_conquerSysApplyCamera;  // with a place and a camera for each figure
};

// Made by FamilyWarSys when the war is over, and destroyed by it when the phase changes or the
// screen is left.
class FamilyWarRestMgr : public Shared {
 public:
  explicit FamilyWarRestMgr(Back<FamilyWarSys> system) : m_familyWarSys(system) {}
  void ShowRestPanel();
  void Destroy();
  void OnBack();
  void OnRankList();
  void OnExchange();

 private:
  Back<FamilyWarSys> m_familyWarSys;
  Ref<FamilyWarRestPanelUI> m_familyWarRestPanelUI;
};
