/*
 * Turns the client's raw family records into values and texts ready to be shown. FamilyMemberData
 * does so for one member, with times put into words; FamilyInfoData does it for a family and adds
 * what the family table says of its level. The texts are made once, in the constructors, so "5
 * minutes ago" doesn't age until a new object is made.
 */
#include "game/family/hall/FamilyMemberData.h"

#include "abi/FamilyRecords.h"
#include "game/family/hall/FamilyChamberPredefine.h"
#include "game/family/hall/FamilyTables.h"
#include "game/native/Client.h"
#include "game/native/config/FamilyData.h"
#include "game/ui/Say.h"

using namespace GameClient;

namespace {

Text LastLogin(const SFamilyPlayer_Pack& member) {
  constexpr int minute = 60, hour = 60 * minute, day = 24 * hour, longAgo = 5;
  auto away = static_cast<std::int64_t>(getDateSec()) - member.lastLogin_;
  // Less than a minute counts as online too, which takes in a login time ahead of this clock,
  // where away is negative.
  if (member.online_ == 1 || away < minute) return Lang(913);             // "Online"
  // The tests run from the longest span down, so each needs only a lower bound. Exactly five days
  // end here, which leaves 1 to 4 for the next line.
  if (away >= longAgo * day) return Lang(10080, {longAgo});               // "More than {0} days ago"
  if (away >= day) return Lang(10079, {static_cast<int>(away / day)});    // "{0} days ago"
  // Division drops the rest: 7500 seconds are 2 hours, not 2 hours and 5 minutes.
  if (away >= hour) return Lang(10078, {static_cast<int>(away / hour)});  // "{0} hours ago"
  return Lang(10077, {static_cast<int>(away / minute)});                  // "{0} minutes ago"
}

// The year has two digits.
Text DateOf(std::int64_t time, const Text& format) {
  DateTime date = getDateTime(static_cast<double>(time));
  Text text = format;
  // Each part gets two digits: 5 March 2024 gives 24, 03 and 05, so "{0}-{1}-{2}" becomes
  // 24-03-05. The century is lost here, and the "Joined on" text brings its own 20.
  const int parts[] = {date.Year() % 100, date.Month(), date.Day()};
  for (int i = 0; i < 3; ++i) text = text.Replace(Str("{", i, "}"), Str(parts[i] < 10 ? "0" : "", parts[i]));
  return text;
}

}  // namespace

FamilyMemberData::FamilyMemberData(const SFamilyPlayer_Pack& member)
    : m_memberName(member.name_),
      m_memberLevel(member.lev_),
      m_familyID(member.family_id_),
      m_playerID(member.player_id_),
      m_lastLogin(LastLogin(member)),
      m_enterTime(DateOf(member.joinTime_, Lang(914))),  // "Joined on 20{0}-{1}-{2} (the last two digits..."
      m_applyTimeStr(DateOf(member.joinTime_, "{0}-{1}-{2}")),
      m_onLine(member.online_ == 1),
      m_week(static_cast<int>(member.family_contrib_history_)),
      m_histroy(static_cast<int>(member.family_contrib_daily_)),
      m_vip(member.vip_),
      m_joinTime(member.joinTime_),
      m_lastLoginTime(member.lastLogin_),
      m_head_id(member.head_id_) {
  auto post = FamilySysRankLimitDataMap::Of(static_cast<MemberLevel>(member.rank_));
  m_post = post ? post->m_rankName : Lang(912);  // "No post"
  // A rank that the table doesn't know becomes NoFamily, so name and rank fall back together.
  m_rank = post ? static_cast<MemberLevel>(member.rank_) : MemberLevel::NoFamily;
}

// The notice was packed for a command without blanks; passing false puts them back for display.
FamilyInfoData::FamilyInfoData(const SFamily_FamilyInfo_Pack& info, const Ref<SFamily_Active>& active)
    : m_guide(info.family_id_),
      m_familyName(info.family_name_),
      m_level(info.lev_),
      m_curNum(info.member_num_),
      m_totalNum(getFamilyMaxMemberNum(info.lev_)),
      m_notice(FamilyChamberPredefine::StringPackageFunc(false, info.notice_)),
      m_leader(info.leader_name_) {
  auto row = getFamilyTableCell(info.lev_);
  // Cost and limits are filled together or not at all: if either the row or the active record is
  // missing, neither is set here. The fields above don't depend on them.
  if (!row || !active) return;
  m_cost = Str(row->dailyCost_);
  m_limitType = active->family_limit_type;
  m_limitLev = active->family_limit_value;
}
