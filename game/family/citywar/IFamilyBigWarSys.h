// What the map and the screens of the city war tell their system: every action of the player.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Text.h"
#include "game/family/citywar/FamilyBigWarTypes.h"

class IFamilyBigWarSys {
 public:
  virtual ~IFamilyBigWarSys() = default;

  // --- The map.
  virtual void OnChooseTown(Text goName) = 0;  // by the name of its object there
  virtual void OnChooseTownFinish(Text goName) = 0;
  virtual void OnMouseRoll() = 0;
  virtual void OnMouseMove() = 0;
  virtual void OnBack() = 0;
  virtual void MoveCameraToFarNear(bool moveCamera) = 0;  // lets go of the chosen town
  virtual void OnCameraMoveFinish() = 0;
  virtual bool SeesWholeMap() const = 0;

  // --- The chosen town.
  virtual void OnTownFunctions(EFamilyBigWarTownFunctions function) = 0;
  virtual void OnShowPlayerDataPanel(std::int64_t playerId) = 0;
  virtual void OnBuyBuff(int buffIdx, EfamilyBigWarBuyBuff buyType) = 0;
  virtual void OnGovernorAppoint(std::int64_t playerID) = 0;
  virtual void OnGovernorConge(int townID) = 0;
  virtual void OnDeleteListPlayer() = 0;
  virtual void ReqTownDetailBattleInfo(int townID) = 0;
  virtual void ReqBattleReplay(Text recordID) = 0;
  virtual void ReqInspireInfo(int townID) = 0;  // below 1: of the chosen one
  virtual void ReqFamwarMeet(List<int> cardIDs, int count) = 0;

  // --- The whole war.
  virtual void ShowSettleTopInfo() = 0;
  virtual void CloseMeetResultUI() = 0;
  virtual void ShowShop() = 0;
  virtual void ShowRank() = 0;
  virtual void ChangeCrossBigWar() = 0;  // the other of the two wars
  virtual void AnsycCityDetailInfo() = 0;
  virtual void AnsycMeetProb(int townID, List<int> selectCardIDs) = 0;
  virtual void ReqFamwarSettleTopList(ETownQuality quality) = 0;
};
