// Who attacks a town, and who defends it. Each side folds away by a touch on it; the system remembers that.
#pragma once

#include "abi/Types.h"
#include "game/family/citywar/IFamilyBigWarSys.h"
#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"

class ClipPlayer;
class NumLerpHelperComp;
class UISpriteLabel;

class FamilyBigWarPlayerListItem : public Shared {
 public:
  explicit FamilyBigWarPlayerListItem(Ref<GameObject> go);
  void Init(const Ref<PFamWarTeamInfo_Player>& player, bool familyIsMine, bool canFight,
            Ref<IFamilyBigWarSys> callback);

 private:
  void OnHead();

  Ref<GameObject> m_gameObject;
  Ref<PFamWarTeamInfo_Player> m_playerInfo;
  bool m_familyIsMine = false;
  Ref<IFamilyBigWarSys> m_callback;
};

class FamilyBigWarPlayerList : public UIWarBase {
 public:
  FamilyBigWarPlayerList(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback);
  void Init(const Ref<PFamWarDetailedInfo>& troopInfo);
  void Enable(bool enable) override;
  void Destroy() override;

 private:
  using Team = Ref<PFamWarTeamInfo>;
  struct Side {
    Ref<GameObject> root;
    const char* name;  // in those of its parts
    CellPool<FamilyBigWarPlayerListItem> members;
    Ref<ClipPlayer> fold, powerChange;
    Ref<UISpriteLabel> power;
    Ref<NumLerpHelperComp> powerRoll;
    std::int64_t lastPower = 0;
    bool showedPower = false;  // since it was opened: a change is celebrated
  };

  void MakeSide(Side& side, const char* root, const char* name, const char* item);
  void ShowTeam(Side& side, const Team& team, int limit, bool animated);
  void ShowPower(Side& side, std::int64_t power, bool animated);
  void InitAttackList(const List<Team>& teams, int maxAttackNum);
  void OnChangeTeam();
  void OnShowList(Side& side);
  bool& IsOpen(const Side& side) const;

  Ref<IFamilyBigWarSys> m_callback;
  Side m_attack, m_defence;
  List<Team> m_attackTeamInfos;
  int m_currentFamily = 0;  // of those
  int m_maxAttackNum = 0;
  bool m_isInit = true;  // begins with the player's own family
};
