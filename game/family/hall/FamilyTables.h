// FamilyTables: the family's tables: what each post may do, what the screens say of an operation's outcome,
// the lines of the family's log, and its badges.
#pragma once

#include "engine/base/Callback.h"
#include "game/config/LocalDataMapBase.h"
#include "game/family/hall/FamilyTypes.h"
#include "game/ui/dialogs/DialogTypes.h"

// Whom an action of a post is for: others with a post in this range.
struct FamilySysLimitData {
  int id = 0;  // 1: for others
  MemberLevel m_fromRank = MemberLevel::NoFamily, m_toRank = MemberLevel::NoFamily;
  bool m_open = false;

  bool Admits(bool isOther, MemberLevel rank) const {
    return id == (isOther ? 1 : 0) && m_fromRank <= rank && rank <= m_toRank;
  }
};

struct FamilySysRankLimitData : Shared {
  int id = 0;
  MemberLevel m_rank = MemberLevel::NoFamily;
  Text m_rankName;
  bool m_modifyFamilyName = false, m_modifyFamilyNotice = false;
  bool m_chamberLevUp = false, m_warehouseLevUp = false, m_workShopLevUp = false, m_beastiaryLevUp = false,
       m_shopLevUp = false;
  bool m_handleApply = false;
  FamilySysLimitData m_chat, m_appoint, m_addfriend, m_kickOut, m_trans;
  bool m_feteSys = false;
};

class FamilySysRankLimitDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  Ref<FamilySysRankLimitData> GetRankLimitData(int level) const { return m_dic.Find(level); }

  static Ref<FamilySysRankLimitData> Of(MemberLevel post);  // none while there is no such table
  static Ref<FamilySysRankLimitData> OfPlayer();

 private:
  Map<int, Ref<FamilySysRankLimitData>> m_dic = Map<int, Ref<FamilySysRankLimitData>>::New();
};

ENUM(FamilyHandleType, std::int32_t, CreateFamily = 0, ApplyJoinFamily = 1, HandleApplies = 2,
     FindMemberInfo = 3, ExitFamily = 4, AppointRank = 5, KickOutFamily = 6, RetireRank = 7,
     DestroyFamily = 8, InviteFamily = 9, ChatSysAboutFamily = 10)
ENUM(FamilyLogType, std::int32_t, TextDialog = 0, FlashDialog = 1, CreateFamilyCostDiamond = 2)

struct FamilySysLogInfo {
  int m_ret = 0;
  FamilyLogType m_type = FamilyLogType::TextDialog;
  Text m_content;
};

class FamilySysLogDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  // None, and a line in the log, for one that isn't there.
  const FamilySysLogInfo* GetLogData(FamilyHandleType type, int index) const;

 private:
  Map<FamilyHandleType, std::vector<FamilySysLogInfo>> m_familySysHandleDic =
      Map<FamilyHandleType, std::vector<FamilySysLogInfo>>::New();
};

struct FamilySysHistroyData : Shared {
  int id = 0, m_logID = 0;
  Text m_content;  // with {0} to {3}
};

class FamilySysHistroyLogConfig : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  static Ref<FamilySysHistroyData> GetHistroyData(int logID);

 private:
  static inline List<Ref<FamilySysHistroyData>> m_dic = List<Ref<FamilySysHistroyData>>::New();
};

struct FamilySysBadgeData : Shared {
  int id = 0;
  Text m_atlasPath, m_atlasName, m_spriteName;
};

class FamilySysBadgeDatas : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  Ref<FamilySysBadgeData> GetFamilySysBadgeData(int id) const;
  const List<Ref<FamilySysBadgeData>>& GetBadgeDataList() const { return m_datas; }

 private:
  List<Ref<FamilySysBadgeData>> m_datas = List<Ref<FamilySysBadgeData>>::New();
};

namespace FamilySysErrorLogMgr {
// As the table has it, a question or a toast; arguments take the places of {0}, {1}. What the table lacks
// says nothing, and nobody is called.
void ShowDialog(FamilyHandleType type, int index, Callback<> confirmed = nullptr,
                std::initializer_list<Text> arguments = {});
}  // namespace FamilySysErrorLogMgr
