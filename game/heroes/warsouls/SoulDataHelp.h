// SoulDataHelp: what the war souls need, cost and give, computed anew with each call.
//
//   auto step = SoulDataHelp::GetSoulDataByType(EWarSoulAttriType_Strengthen, 1001, false, -1);
//   bool can = false;
//   step->GetCurTypeData(can);
#pragma once

#include "abi/HeroEnums.h"
#include "abi/ItemEnums.h"
#include "abi/RecordNames.h"
#include "engine/base/List.h"
#include "engine/base/Map.h"
#include "engine/base/Text.h"

struct ItemNormalData;

// A condition that wakes a soul.
struct ActiveItemData : Shared {
  int m_id = -1;
  Text m_des = "";
  bool m_finish = false;
  int m_curValue = -1, m_limitValue = -1;
};

// A step of one of a soul's three tracks: strengthening, stars, awakening. Unknown numbers are -1.
class CommonalityData : public Shared {
 public:
  using Type = GameClient::EWarSoulAttriType;
  using Attributes = List<Ref<GameClient::SAttriPair>>;

  // isLast: the step that was just taken. curLv: in place of the soul's own levels, below 1 for these.
  CommonalityData(Type type, int id, bool isLast, int curLv);
  void GetCurTypeData(bool& isUp) const;  // may it be taken at the player's level? Unchanged when too low
  bool IsAffordable() const;              // one step, or a break

  int m_id;
  Type m_type;  // that of a break when the step is one
  int m_strengthenLev = -1, m_stengthenDataLev = -1, m_nextStrengthenLev = -1;
  int m_starRank = -1, m_starStar = -1;
  int m_awakenLev = -1, m_nextAwakenLev = -1;
  int m_strengthenFull = -1, m_upStarFull = -1, m_awakenFull = -1;
  bool m_strengthenBreak = false, m_upStarBreak = false;
  int m_LimitLev = -1;
  Text m_des = "";            // the chance
  float m_sucProportion = 0;  // in ten-thousandths
  Attributes m_attridata = m_attridata.New();

  GameClient::ECostType m_costType = GameClient::ECostType_Coin;
  int m_have = -1, m_cost = -1;
  Type m_stoneType = GameClient::EWarSoulAttriType_None;
  int m_stoneId = -1, m_haveStone = -1, m_costStone = -1;
  Ref<ItemNormalData> m_stoneData;
  GameClient::ECostType m_guaranteeSucType = GameClient::ECostType_None;
  int m_guaranteeSucCount = -1;  // diamonds that make it certain
  Text m_costIcon = "";
  bool m_upLevStonMaker = false, m_upLevCoinMaker = false;          // one step can be paid
  bool m_upLevStonMoreMaker = false, m_upLevCoinMoreMaker = false;  // several, or a break
  int m_opertionCountMax = -1;

 private:
  void TakeStrengthen(const Ref<GameClient::SWarSoulStrengthen>& row);
  void TakeStar(const Ref<GameClient::SWarSoulStar>& row);
  void TakeAwaken(const Ref<GameClient::SWarSoulAwaken>& row);
  void SetPrice(int coins, int stone, int stones, bool isBreak);
};

// What all souls give together: at a level of one of the resonances, or in all.
struct ResonanceData : Shared {
  ResonanceData(GameClient::EWarSoulAttriType type, bool isNext);

  GameClient::EWarSoulAttriType m_type;
  Text m_curLev = "", m_des = "";  // the level, and what the next one takes
  int m_curLevCount = -1;
  List<Ref<GameClient::SAttriPair>> m_datas = m_datas.New();
  List<int> m_addDatas = m_addDatas.New();                            // what the next level adds
  List<Ref<GameClient::SAttriPair>> m_nextDatas = m_nextDatas.New();  // the same with its properties
  int m_curSoulStrengthenIndex = 0, m_curSoulUpStarIndex = 0;

 private:
  void TakeNext(const List<Ref<GameClient::SAttriPair>>& gains);
  void TakeStrengthening();
  void TakeStars();
};

// A line of the window about a step that was taken.
struct upLevAttriData : Shared {
  Text m_des;
  int m_cur = 0, m_next = 0, m_add = 0;
};

namespace SoulDataHelp {

Ref<GameClient::playerWarSoul> SoulOf(int id);  // none that the player lacks
List<Ref<ActiveItemData>> GetActiveDataBySoulId(int id, bool& active);  // active: all are met
Ref<ActiveItemData> GetActiveItemData(int cur, int limit);
Text SetActiveDesColor(Text des);
Ref<CommonalityData> GetSoulDataByType(GameClient::EWarSoulAttriType type, int id, bool isLast, int curLv);
Ref<ResonanceData> GetResonanceDataByType(GameClient::EWarSoulAttriType type, bool isNextLev);
// Red dots by soul and by activation, and whether there is any.
void GetRedPointState(Map<int, bool>& souls, Map<int, bool>& actives, bool& isRed);

}  // namespace SoulDataHelp
