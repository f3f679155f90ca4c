// The tables of the famous generals: their teams, what each level gives, and what each title rewards.
// Look-ups never fail: an unknown row is an empty one.
//
// A general is known by his hero's sid; the player's own hero is 1990, whatever his profession.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Text.h"

namespace GameClient {
struct General;
struct PlayerReward;
}  // namespace GameClient

struct GeneralLevelData : Shared {
  int id = 0, stage = 0, level = 0;
  int loyalty = 0;              // that fills this level
  int speed = 0, allspeed = 0;  // his own, and what he adds to the whole army
  int hp = 0, phyAttack = 0, magAttack = 0, phyDefence = 0, magDefence = 0, crit = 0, hit = 0, dodge = 0;
};

struct GeneralLoyalData : Shared {
  int id = 0;                                               // the stage
  Text male, famale;                                        // sprites of its title
  List<Ref<GameClient::PlayerReward>> items = items.New();  // for going on to the next
};

struct GeneralTeamData : Shared {
  int groupId = 0, teamId = 0;
  Text teamName;
  int genrralId1 = 0, genrralId2 = 0, genrralId3 = 0;
  int foodId1 = 0, foodId2 = 0, foodId3 = 0;  // gifts, the smallest first
  Text foodIcon1, foodIcon2, foodIcon3;

  bool Has(int general) const;
  bool HaveGift() const;  // any of them is in the bag
};

struct GeneralNextInfo : Shared {
  int num = 0;
  Text icon, infoName;
};

class GeneralInitData : public Shared {
 public:
  static Ref<GeneralInitData> GetInstance();
  GeneralInitData();

  static constexpr int lord = 1990;
  static constexpr int members = 3;                      // of a team
  static int IdOf(int cardSid);                          // the general that a hero is
  static Ref<GameClient::General> StateOf(int general);  // none while he can't be given anything
  // How far he is: at the very end, at the end of his title, or still glad of gifts.
  bool IsFinal(int stage, int loyalty, int level) const;
  bool IsFull(const GameClient::General& general) const;
  bool TakesGifts(const GameClient::General& general) const;

  Ref<GeneralLevelData> GetLevelDataByStageAndLevel(int stage, int level) const;
  int GetMaxInfo(int& stage, int& loyalty) const;  // the last level of all, with its stage and loyalty
  int GetMaxLvByStage(int stage, int& loyalty) const;
  Ref<GeneralLoyalData> GetLoyalDataByID(int id) const;
  Text GetTitle(int stage, int sex) const;                   // "" for none
  List<Ref<GeneralNextInfo>> GetNextInfoById(int id) const;  // none after the last level
  Ref<GeneralNextInfo> GetNextInfoByArrt(int nowValue, int nextVelue,
                                         Text arrt) const;  // none without a gain

  static int GetTeamCount();
  int GetTeamMax() const;  // the highest group
  Ref<GeneralTeamData> GetDataByTeamId(int teamId) const;
  Ref<GeneralTeamData> GetDataByGeneralId(int generalId) const;
  Ref<GeneralTeamData> GetDataByTeamChange(int teamId,
                                           int direction) const;  // the neighbour, round and round
  int GetAllSpeed() const;                                        // of all complete teams

 private:
  List<Ref<GeneralLevelData>> m_levelList = m_levelList.New();
  List<Ref<GeneralLoyalData>> m_loyalList = m_loyalList.New();
  List<Ref<GeneralTeamData>> m_teamList = m_teamList.New();
};

inline Ref<GeneralInitData> Generals() {
  return GeneralInitData::GetInstance();
}
