// Rows of the tournament's battles: one that was drawn, with its heroes, result and reward; and the first one
// while nobody knows yet against whom it will be.
#pragma once

#include <array>

#include "engine/scene/GameObject.h"
#include "game/pvp/tournament/ConquerRecords.h"
#include "game/pvp/tournament/IConquerSys.h"

class NormalCardHeadUI;

class ConquerFightRow : public Shared {
 public:
  Ref<GameObject> Row() const { return gameObject; }
  void Destroy();

 protected:
  ConquerFightRow(Ref<GameObject> row, Ref<IConquerSys> callBack);
  void Show(const char* name, bool isShown) { gameObject->Find(name)->SetActive(isShown); }
  void ShowTitle(int title, const Text& text = "");  // 1 the round's name, 2 the semi-final, 3 the final

  Ref<IConquerSys> m_callBack;
  Ref<GameObject> gameObject;
};

class ConquerFightInfo : public ConquerFightRow {
 public:
  ConquerFightInfo(Ref<GameObject> row, Ref<IConquerSys> callBack);
  void SetCardInfo(Ref<ConquerBattleInfo> data);
  void SetTime(std::int64_t time);  // seconds until it begins

 private:
  static constexpr int heroesOfSide = 3;

  void ShowPlayers();
  void ShowHeroes();
  void ShowState();
  void ShowBox();
  void ShowMarks();
  bool IsBye() const;
  Text Record() const;

  void GetBox();
  void Share();
  void Movie();
  void CheckBattleFormation(const Ref<ConquerorInfo>& player);

  Ref<ConquerBattleInfo> m_conquerCardData;
  std::array<Ref<GameObject>, 2 * heroesOfSide> m_heroInfoFightList;
  std::array<Ref<NormalCardHeadUI>, 2 * heroesOfSide> m_normalCardHeadList;
};

class ConquerApplyFightInfo : public ConquerFightRow {
 public:
  ConquerApplyFightInfo(Ref<GameObject> row, Ref<IConquerSys> callBack);
  void SetCardInfo(const SConquerCardInfo& data);
  void SetTime(std::int64_t time);

 private:
  Ref<NormalCardHeadUI> m_cardHead;
};
