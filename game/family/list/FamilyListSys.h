// FamilyListSys: all families: to browse, to join, to found one. Families are fetched by the page, and kept
// while the list is open.
#pragma once

#include "abi/RecordNames.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"
#include "game/family/hall/FamilyTypes.h"

class FamilyListSysUI;

namespace FamilyList {

ENUM(SortType, std::uint8_t, ID = 0, FamilyName = 1, MemberNum = 2, LeaderName = 3, Level = 4, Limit = 5,
     None = 6)

struct FamilyData : Shared {
  std::int64_t m_guide = 0;
  int m_level = 0, m_num = 0, m_totalNum = 0;
  Text m_name, m_leaderName;
  bool m_applie = false;  // the player has asked to join
  int m_limit = -1;       // the lowest level that it takes; -1: anybody
};

}  // namespace FamilyList

class FamilyListSys : public ServerListener, public Single<FamilyListSys> {
 public:
  FamilyListSys();
  void Destroy() override { DestroySys(); }  // at a new login
  void SetActive(bool active, int sys);
  void DestroySys();

  // --- What the screen asks for.
  void OnRandomApply();
  void OnApplyJoin();
  void OnWaitForJoinRes();
  bool OnFindFamily(Text input);  // by its number; false for any other text
  void OnCancelFindFamily();
  void OnSwitchPage(bool back);
  void OnSortList(FamilyList::SortType column);
  void OnSelectFamily(std::int64_t family);
  void OnShowCreateFamilyUI();
  void OnCreateFamily(Text name, Text notice);
  void EnterFamily();

 private:
  using Families = List<Ref<FamilyList::FamilyData>>;
  using Result = std::int32_t;

  void OnCreated(Result ret);
  void OnJoined(Result ret, std::int64_t family);
  void OnJoinedAny(Result ret);
  void OnBrowsed(Result ret, std::int32_t total, List<Ref<GameClient::SFamily_FamilyBase>> families);
  void OnFound(Result ret, List<Ref<GameClient::SFamily_FamilyBase>> families);
  void OnInfo(Result ret, Ref<GameClient::SFamily_FamilyInfo_Pack> info);
  void OnApplications(Result ret, List<std::int64_t> families);

  Ref<FamilyList::FamilyData> DataOf(const GameClient::SFamily_FamilyBase& family) const;
  Ref<FamilyList::FamilyData> GetFamilyDataByGuide(std::int64_t family) const;
  void AskForPage(int start, bool decreasing);
  void SetFamilyList();  // shows the page, or fetches it first
  void SortFamilyDatas();
  void Choose(std::int64_t family);
  void ShowChoice();
  bool MayApply() const;
  void SetBtnsState();
  void Confirm(Text name, Text notice);

  Ref<FamilyListSysUI> m_ui;
  Families m_familyDatasDic = Families::New();  // all that have come, in the order on show
  List<std::int64_t> m_applies = List<std::int64_t>::New();
  std::int64_t m_curGuide = 0;  // the chosen family
  int m_curGroup = 1;           // the page, from 1
  int m_totalFamilyNum = 0;
  FamilyList::SortType m_curSortType = FamilyList::SortType::None;
  bool m_increaseSort = true;
  int m_asked = -1;  // the first family of the page that was asked for last
};
