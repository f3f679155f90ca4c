// Who takes part in the tournament: the player's heroes by their kinds, and the line-up that they go into by
// touches. Nothing is sent before it is saved.
#pragma once

#include "abi/DuelResults.h"
#include "engine/scene/GameObject.h"
#include "game/pvp/tournament/ConquerRecords.h"
#include "game/pvp/tournament/IConquerSys.h"
#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"

class ConquerSysTabBtnUI;
class NormalCardHeadUI;
struct GameCard;
struct NormalCardHeadData;

// A hero among them, with a mark for each of its states.
class ConquerSelectHeroInfoUI : public Shared {
 public:
  explicit ConquerSelectHeroInfoUI(Ref<GameObject> root);
  void Show(Ref<NormalCardHeadData> hero);
  void Mark(const char* mark, bool isMarked) { m_root->Find(mark)->SetActive(isMarked); }

  Callback<> OnTouch;

 private:
  Ref<GameObject> m_root;
  Ref<NormalCardHeadUI> m_cardHead;
};

class ConquerSelectEmbattleUI : public UIBase {
 public:
  explicit ConquerSelectEmbattleUI(Ref<IConquerSys> callBack);
  void Show(int id);  // the tab

 private:
  static constexpr int none = -1, mostHeroes = mostTournamentHeroes;

  static List<Ref<SConquerCardInfo>> LineUp();
  static bool CanChange();
  bool IsInLineUp(int hero) const;
  void Choose(int hero, int slot);  // one of them, or none
  void Put(int hero, int slot);     // into a place, or behind the last one
  void ClickConquerSelectHero(int hero);
  void ConquerSelectHeroInfoEmbattle(int slot);
  void OnAutoBtn(Ref<GameObject>);
  void OnSaveBtn(Ref<GameObject>);

  Ref<IConquerSys> m_callBack;
  List<Ref<ConquerSysTabBtnUI>> m_conquerSelectHeroTypeBtnList = m_conquerSelectHeroTypeBtnList.New();
  CellPool<ConquerSelectHeroInfoUI> m_heroInfoList;
  List<Ref<ConquerSelectHeroInfoUI>> m_heroInfoList_0 = m_heroInfoList_0.New();
  List<Ref<GameCard>> m_dataList = m_dataList.New();  // the heroes that the tab shows
  int m_selectedID0 = none, m_selectedID1 = none;     // a hero, or a place of the line-up
};
