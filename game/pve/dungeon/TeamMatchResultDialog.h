// How a team dungeon ended: won or lost, what it gave, and what everybody did in it.
#pragma once

#include "abi/RecordNames.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Task.h"
#include "game/core/TheOne.h"
#include "game/pve/dungeon/MatchPersonBoxUI.h"

class ItemNormalUI;
class Slider;
class TeamMatchResultDialog;
class TeamMatchResultDialogUI;
class Widget;
struct ItemNormalData;

// One player's row in the table. The defaults form a valid blank row, which is what a player
// without a record gets.
struct TeamMatchResultPersonData : Shared {
  // Made at once, so that a blank row can be handed to the person's box without a check.
  Ref<MatchPersonBoxData> PersonData = New<MatchPersonBoxData>();
  bool IsMvp = false, IsKiller = false;
  int MaxDamage = 0, Damage = 0;  // of the whole team, and of this player
  List<Ref<ItemNormalData>> ItemList = List<Ref<ItemNormalData>>::New();
};

// One player's box, with two sides that take turns: runes and badges, or the damage with its bar.
// SetData comes first, then Show picks the side.
class TeamMatchResultPersonBoxUI : public Shared {
 public:
  explicit TeamMatchResultPersonBoxUI(Ref<GameObject> boxGO);
  void SetData(Ref<TeamMatchResultPersonData> data);
  void Hide() { m_boxGO->SetActive(false); }
  void Show(bool isDamage);  // else what else the player did

 private:
  void ShowInfo();
  void ShowDamage();
  void OprHideShow(bool isInfo);
  Task DamageEnumerator();
  float Share() const;

  Ref<GameObject> m_boxGO;
  Ref<MatchPersonBoxUI> m_personBox;
  Ref<GameObject> m_damageGO;
  // Carries the task that fills the bar; stopping its tasks stops the bar where it is.
  Ref<Widget> m_damageWidget;
  Ref<Slider> m_damageSlider;
  List<Ref<ItemNormalUI>> m_itemList = List<Ref<ItemNormalUI>>::New();
  // None until SetData; Share must not be called before.
  Ref<TeamMatchResultPersonData> m_personData;
};

// The view: it fills and switches boxes but keeps no result. ShowShareResult and ShowResult are
// its two stages, with HideShareResult between them.
class TeamMatchResultDialogUI : public Shared {
 public:
  using Team = List<Ref<TeamMatchResultPersonData>>;

  TeamMatchResultDialogUI(Ref<GameObject> dialogGO, Ref<TeamMatchResultDialog> callBack);
  void ShowShareResult(bool win);
  void HideShareResult();
  // Own team first, whichever colour it has.
  void SetResultData(int myTotal, int otherTotal, bool win, Team myTeams, Team otherTeams);
  void ShowResult(bool isDamage);
  void ShowBtn(bool show);
  void Hide() { m_dialogGO->SetActive(false); }
  void Destroy() { ::Destroy(m_dialogGO); }

 private:
  using Boxes = List<Ref<TeamMatchResultPersonBoxUI>>;
  Boxes MakeBoxes(const char* name) const;
  static void OprTeamSetData(const Boxes& teamList, const Team& teamDataList);

  // These must stay declared above the lists: members are set in the order of declaration, and
  // MakeBoxes reads m_resultBox.
  Ref<GameObject> m_dialogGO, m_winBox, m_loseBox, m_resultBox, m_btnBox;
  Boxes m_myList, m_otherList;
};

// The one dialog for the end of a dungeon. It starts with ShowWinLose, or with SetShowResult to go
// straight to the table. Hide keeps the view for the next time, while Destroy drops it.
class TeamMatchResultDialog : public Shared, public Single<TeamMatchResultDialog> {
 public:
  void ShowWinLose();
  void SetShowResult();
  void Hide();
  void Destroy();

  void OnToLobbyBtnClick();
  void OnChangeBtnClick();
  void OnShareBtnClick() {}
  void OnWinLoseShowClick();

 private:
  using Rewards = List<Ref<GameClient::PlayerReward>>;
  void Init();
  // The title is a value of ERewardBoxDialogTitleType, passed as a number and turned back inside.
  void ShowRewards(const Rewards& rewards, int title, Callback<> then);
  void AttackRewardFinish();
  void ShareFinish();

  static TeamMatchResultDialogUI::Team GetTeamListInfo(List<Ref<GameClient::KTeamPartner_Pack>> players,
                                                       Ref<GameClient::Dungeon_Stats> stats);
  // The dungeon's info must be there when this is called.
  static Ref<TeamMatchResultPersonData> GetTeamInfo(Ref<GameClient::KTeamPartner_Pack> player,
                                                    Ref<GameClient::Dungeon_Stats> stats);

  // None before Init and after Destroy.
  Ref<TeamMatchResultDialogUI> m_dialogUI;
  // Which side the table shows; kept while the table is rebuilt, and reset by Hide.
  bool m_isDamage = false;
};
