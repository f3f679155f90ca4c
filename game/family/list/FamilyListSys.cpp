/*
 * Turns the player's touches into text commands for the server, and the server's answers into one
 * held list that is cut into pages for the screen. The handlers named in the constructor receive
 * the answers, change the shared state (held families, applications, chosen family, page, order)
 * and redraw through m_ui. SetFamilyList and OnBrowsed form a loop: the first shows a page or asks
 * for it, the second stores what came and calls the first again. Handlers such as OnBrowsed use
 * m_ui untested, so they may listen only from SetActive, which builds the screen, until
 * DestroySys.
 */
#include "game/family/list/FamilyListSys.h"

#include "abi/ActivityEnums.h"
#include "abi/FamilyEnums.h"
#include "abi/FamilyRecords.h"
#include "abi/FamilyResults.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Numbers.h"
#include "game/core/Changes.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VornCore.h"
#include "game/family/hall/FamilyChamberPredefine.h"
#include "game/family/hall/FamilySortHelper.h"
#include "game/family/hall/FamilySysChamber.h"
#include "game/family/list/FamilyListSysUI.h"
#include "game/guide/GuideSys.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/native/Client.h"
#include "game/native/GameClientAdapter.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/FamilyData.h"
#include "game/native/events/FamilyEvents.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/ResourcesLackSys.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Prompts.h"

using namespace GameClient;
using FamilyList::FamilyData;
using FamilyList::SortType;

namespace {

constexpr int onPage = familiesOfPage;

int Figure(const char* name) {
  return static_cast<int>(getGlobalVar(name));
}

bool IsMember() {
  return game_client_->family_player_ && game_client_->family_player_->family_id_;
}

void Say(FamilyHandleType type, int row) {
  FamilySysErrorLogMgr::ShowDialog(type, row);
}

// True when it was a refusal that the player has heard of.
void TellRefusal(int ret) {
  if (ret == FamilyResult::InFamily) Say(FamilyHandleType::ApplyJoinFamily, 1);
  if (ret == FamilyResult::Full) Say(FamilyHandleType::ApplyJoinFamily, 0);
  if (ret == FamilyResult::TooMany) Say(FamilyHandleType::HandleApplies, 1);
  if (ret == FamilyResult::TooSoon) Say(FamilyHandleType::ApplyJoinFamily, 3);
}

}  // namespace

FamilyListSys::FamilyListSys() {
  using namespace ServerEvents;
  On(handleFamilyCreateRsp, &FamilyListSys::OnCreated);
  On(handleFamilyJoinRsp, &FamilyListSys::OnJoined);
  On(handleFamilyRndJoinRsp, &FamilyListSys::OnJoinedAny);
  On(handleBrowseFamiliesRsp, &FamilyListSys::OnBrowsed);
  On(handleSearchFamilyRsp, &FamilyListSys::OnFound);
  On(handleFamilyFamilyInfoRsp, &FamilyListSys::OnInfo);
  On(handleFamilyMyAppliesRsp, &FamilyListSys::OnApplications);
  Hear(false);
}

// --- Opening and closing.

void FamilyListSys::SetActive(bool active, int) {
  // A true result means that the list can't open now: a reason, if there is one, is told and
  // nothing is requested.
  if (NewSysOpenDialog::CheckOpen(ELimitSystemType_Family)) {
    Text closed = PubMethod::IsServerCloseSys(ELimitSystemType_Family, false);
    if (!closed.IsEmpty()) Toast(closed);
    return;
  }
  Hear(true);
  if (!m_ui) m_ui = New<FamilyListSysUI>(this);
  m_ui->Enable(active);
  m_curGroup = 1;
  m_curSortType = SortType::None;
  if (!IsMember()) VornCore::HandleGMCmd("familyMyApplies");
  if (m_familyDatasDic.Count()) {
    SetFamilyList();
  } else {
    AskForPage(0, false);
  }
  Follow(m_ui->GetRoot(), {this, &FamilyListSys::SetBtnsState});
  GameClientAdapter::answerAtOnce(2);  // the list, and the notice of its first family
}

// May be called twice: without a screen it stops after it has ceased to listen. m_ui is emptied
// before Destroy, so code that runs during the closing finds no screen. With the families gone,
// the next SetActive fetches page one.
void FamilyListSys::DestroySys() {
  Hear(false);
  if (!m_ui) return;
  std::exchange(m_ui, nullptr)->Destroy();
  m_familyDatasDic.Clear();
  m_applies = m_applies.New();
  m_curGuide = 0;
  m_totalFamilyNum = 0;
  m_asked = -1;
}

void FamilyListSys::SetBtnsState() {
  m_ui->SetFuncBtnsActive(!IsMember());
}

// --- Pages.

Ref<FamilyData> FamilyListSys::GetFamilyDataByGuide(std::int64_t family) const {
  return m_familyDatasDic.Find([=](auto& one) { return one->m_guide == family; });
}

// The applied mark is copied from m_applies as it stands now, so OnApplications has to renew it.
// Without a limit type the limit is -1, whatever the value says.
Ref<FamilyData> FamilyListSys::DataOf(const SFamily_FamilyBase& family) const {
  auto data = New<FamilyData>();
  data->m_guide = family.guid_;
  data->m_level = family.lev_;
  data->m_num = family.num_;
  data->m_totalNum = getFamilyMaxMemberNum(family.lev_);
  data->m_name = family.name_;
  data->m_leaderName = family.leader_name_;
  data->m_limit = family.family_limit_type ? family.family_limit_value : -1;
  data->m_applie = m_applies.Contains(family.guid_);
  return data;
}

void FamilyListSys::AskForPage(int start, bool decreasing) {
  // Indexed by SortType, so the enum's order matters: MemberNum (2) sends 2, Level (4) sends 1,
  // None (6) sends 3, the others 0. Opening an empty list thus sends "familyBrowseFamiliesRequest
  // 3 0 0".
  constexpr int keys[] = {0, 0, 2, 0, 1, 0, 3};  // of the server, by the column
  m_asked = start;
  VornCore::HandleGMCmd(
      Str("familyBrowseFamiliesRequest ", keys[ToInt(m_curSortType)], " ", start, " ", decreasing ? 1 : 0));
}

// A page that brought nothing isn't asked for again.
void FamilyListSys::SetFamilyList() {
  // Were a page ten families, page 3 would start at 20. With only 20 held it is asked for, and
  // OnBrowsed comes back here; with 23 held, the last three are shown. While the total is 0,
  // nothing is asked for here.
  int start = (m_curGroup - 1) * onPage, count = m_familyDatasDic.Count();
  if (m_totalFamilyNum && count <= start && m_asked != start) return AskForPage(start, !m_increaseSort);
  auto page = Families::New();
  for (int i = start; i < std::min(start + onPage, count); ++i) page.Add(m_familyDatasDic[i]);
  m_ui->SetFamilyList(page, 730);
  // The rows were just refilled, so the chosen one has to be marked again.
  ShowChoice();
}

void FamilyListSys::OnSwitchPage(bool back) {
  // Stops at both ends: with ten to a page and 25 families, page 2 goes on (20 < 25) but page 3
  // doesn't (30 >= 25).
  if (back ? m_curGroup < 2 : m_curGroup * onPage >= m_totalFamilyNum) return;
  m_curGroup += back ? -1 : 1;
  SetFamilyList();
}

void FamilyListSys::OnBrowsed(Result ret, std::int32_t total, List<Ref<SFamily_FamilyBase>> families) {
  m_totalFamilyNum = total;
  if (ret) m_curGroup = 1;
  for (const auto& family : families) {
    // A family that is already held is skipped, so overlapping pages don't list it twice.
    if (family && !GetFamilyDataByGuide(family->guid_)) m_familyDatasDic.Add(DataOf(*family));
  }
  // New families were added at the end, so sorting must come before the page is cut out.
  SortFamilyDatas();
  if (!m_curGuide && families.Count()) Choose(families[0]->guid_);
  SetFamilyList();
}

// --- Order: at first the server's.

void FamilyListSys::OnSortList(SortType column) {
  // Compares with the old column, so it must precede the exchange: Level tapped twice gives
  // increasing, then decreasing; another column starts increasing.
  m_increaseSort = column != m_curSortType || !m_increaseSort;
  bool isFirst = std::exchange(m_curSortType, column) == SortType::None;
  // The held families came in the server's own order, so the first sorting drops them and fetches
  // by the new column. Later ones only reorder what is held.
  if (isFirst) {
    m_curGroup = 1;
    m_familyDatasDic.Clear();
    return AskForPage(0, false);
  }
  SortFamilyDatas();
  SetFamilyList();
}

void FamilyListSys::SortFamilyDatas() {
  SortType column = m_curSortType;
  if (column == SortType::None) {
    m_increaseSort = false;
  } else {
    FamilySortHelper::Sort(m_familyDatasDic, m_increaseSort,
                           [=](const Ref<FamilyData>& family) -> FamilySortHelper {
                             switch (column) {
                               case SortType::FamilyName:
                                 return family->m_name;
                               case SortType::LeaderName:
                                 return family->m_leaderName;
                               case SortType::MemberNum:
                                 return family->m_num;
                               case SortType::Level:
                                 return family->m_level;
                               case SortType::Limit:
                                 return family->m_limit;
                               default:
                                 return family->m_guide;
                             }
                           });
  }
  m_ui->SetSortState(column, m_increaseSort);
}

// --- The chosen family.

void FamilyListSys::OnSelectFamily(std::int64_t family) {
  if (family != m_curGuide) Choose(family);
}

void FamilyListSys::Choose(std::int64_t family) {
  m_curGuide = family;
  ShowChoice();
  VornCore::HandleGMCmd(Str("familyFamilyInfoRequest ", family));
}

bool FamilyListSys::MayApply() const {
  // Strictly less: with a limit of 5, four applications leave room, five don't.
  return m_applies.Count() < Figure("GV_Family_APPLY_NUM");
}

void FamilyListSys::ShowChoice() {
  // The second value is for the random button: a family is held and another application is
  // allowed. The third looks only at whether the chosen family was asked already; OnApplyJoin
  // tests the number of applications.
  m_ui->SetSelectFamily(m_curGuide, m_familyDatasDic.Count() && MayApply(), !m_applies.Contains(m_curGuide));
}

void FamilyListSys::OnInfo(Result ret, Ref<SFamily_FamilyInfo_Pack> info) {
  if (ret || !info) return;
  auto known = GetFamilyDataByGuide(info->family_id_);
  // Once a full page is held, an unknown family isn't added, though its notice is still shown if
  // it is the chosen one.
  if (!known && m_familyDatasDic.Count() < onPage) {  // a new one, above all the player's own
    known = New<FamilyData>();
    known->m_guide = info->family_id_;
    m_familyDatasDic.Add(known);
  }
  // Changes the held record in place. Its row gets the new figures at the next SetFamilyList,
  // since ShowChoice fills no rows.
  if (known) {
    known->m_level = info->lev_;
    known->m_num = info->member_num_;
    known->m_totalNum = getFamilyMaxMemberNum(info->lev_);
    known->m_name = info->family_name_;
    known->m_leaderName = info->leader_name_;
  }
  // An answer can arrive after the player has chosen another family; its notice is then dropped.
  if (info->family_id_ == m_curGuide)
    m_ui->SetFamilyNotice(FamilyChamberPredefine::StringPackageFunc(false, info->notice_));
  ShowChoice();
}

// --- Joining.

void FamilyListSys::OnApplications(Result, List<std::int64_t> families) {
  // A missing list becomes an empty one, so m_applies can be used without a null test.
  m_applies = IsMember() || !families ? List<std::int64_t>::New() : families;
  // DataOf set these marks when the families came, perhaps before the applications were known.
  for (const auto& family : m_familyDatasDic) family->m_applie = m_applies.Contains(family->m_guide);
  SetFamilyList();
}

void FamilyListSys::OnApplyJoin() {
  if (!MayApply()) return Say(FamilyHandleType::HandleApplies, 1);
  // A family found by number may not be held. Its level limit isn't compared here then, and a
  // refusal comes through OnJoined.
  auto family = GetFamilyDataByGuide(m_curGuide);
  // "Your level is too low"
  if (family && game_client_->player_->player_level_ < family->m_limit) return Toast(738);
  VornCore::HandleGMCmd(Str("familyJoinRequest ", m_curGuide));
}

void FamilyListSys::OnWaitForJoinRes() {
  m_curGuide ? Say(FamilyHandleType::ApplyJoinFamily, 2) : Toast(737);  // "There is no family to apply to"
}

void FamilyListSys::OnRandomApply() {
  if (!MayApply()) return Say(FamilyHandleType::HandleApplies, 1);
  GuideSys::ExcuteNextGuide();
  if (!m_familyDatasDic.Count()) return Toast(737);  // "There is no family to apply to"
  VornCore::HandleGMCmd("familyRndJoinRequest");
}

void FamilyListSys::OnJoined(Result ret, std::int64_t family) {
  if (ret == FamilyResult::Gone) Toast(736);  // "This family is gone"
  if (ret) return TellRefusal(ret);
  Say(FamilyHandleType::ApplyJoinFamily, 2);
  // Counts for MayApply at once, until the list requested below replaces m_applies.
  m_applies.Add(family);
  m_curGuide = family;
  VornCore::HandleGMCmd("familyMyApplies");
}

void FamilyListSys::OnJoinedAny(Result ret) {
  if (ret) return TellRefusal(ret);
  Toast(733);  // "You have applied: wait for the answer"
  // The answer doesn't name the family that was picked, so the applications are fetched.
  VornCore::HandleGMCmd("familyMyApplies");
}

// --- Looking for one by its number.

bool FamilyListSys::OnFindFamily(Text input) {
  bool isNumber = ParseInt32(input).has_value();
  // "Please enter the family's number in digits"
  isNumber ? VornCore::HandleGMCmd(Str("familySearchByIDRequest ", input)) : Toast(744);
  return isNumber;
}

void FamilyListSys::OnFound(Result ret, List<Ref<SFamily_FamilyBase>> families) {
  auto rows = Families::New();
  m_curGuide = 0;       // nobody applies to a family that isn't shown
  if (ret) Toast(735);  // "No family was found"
  if (!ret && families.Count()) {
    // The first match gets a list of its own and stays out of m_familyDatasDic, so cancelling the
    // search can bring the old page back.
    rows.Add(DataOf(*families[0]));
    Choose(families[0]->guid_);
  }
  m_ui->SetFamilyList(rows, ret ? 731 : 734);
  ShowChoice();
}

void FamilyListSys::OnCancelFindFamily() {
  m_ui->ResetSearchInput();
  m_ui->HideCancelInputBtn();
  // The choice may still be the family that was found, so the first held one takes its place.
  if (m_familyDatasDic.Count()) Choose(m_familyDatasDic[0]->m_guide);
  SetFamilyList();
}

// --- Founding one.

void FamilyListSys::OnShowCreateFamilyUI() {
  m_ui->SetCreateFamilyUIActive(true);
}

// The notice travels as the last word, so that its blanks are written like those of a name.
void FamilyListSys::OnCreateFamily(Text name, Text notice) {
  int cost = Figure("GV_Family_CreateNeedMoney");
  name = FamilyChamberPredefine::StringPackageFunc(true, VNCommonFunc::RemoveBlankChar(name));
  notice = FamilyChamberPredefine::StringPackageFunc(true, VNCommonFunc::RemoveBlankChar(notice));
  // stringFilter gets a copy, so whatever it does to the text can't reach the name that is sent.
  Text checked = name, complaint = PubMethod::CheckNameSpecialChar(name);
  auto tellNotNow = [this] {
    m_ui->SetCreateFamilyUIActive(false);
    Say(FamilyHandleType::CreateFamily, 1);
  };
  // All these conditions are worked out while the chain is built, even those behind one that
  // fails. The name is compared only with families held now; the server reports others as
  // NameTaken, which OnCreated tells.
  auto terms =
      Terms()
          .Need(!name.IsEmpty(), Lang(739))  // "Please enter a name"
          .Need(!name.Contains("<br>"), [] { Say(FamilyHandleType::CreateFamily, 1); })
          .Need(game_client_->player_->player_level_ >= Figure("GV_Family_CreateNeedLev"), tellNotNow)
          .Need(!stringFilter(checked, true, false), Lang(743))  // "That name can't be used"
          .Need(complaint.IsEmpty(), Str(Lang(741), complaint))  // "The name: (3647 follows)"
          .Need(!m_familyDatasDic.Find([&](auto& one) { return one->m_name == name; }),
                Lang(732))                                                     // "This name is taken"
          .Need(PubMethod::CheckNameSpecialChar(notice).IsEmpty(), Lang(742))  // "The notice holds..."
          .Take(ECostType_Money, cost);
  // "Found a family for {0} diamonds?"
  auto ask = [=, this](const Callback<>& yes) { m_ui->ShowCheckDialog(cost, Lang(740, {cost}), yes); };
  constexpr int badge = 1;
  // The callback passed here runs the whole method again, so level, money and names are checked
  // anew before anything is sent.
  if (AskToSpend({"family", ask}, terms, {this, [=, this] { OnCreateFamily(name, notice); }}))
    VornCore::HandleGMCmd(Str("familyCreateRequest ", badge, " ", name, " ", notice));
}

void FamilyListSys::OnCreated(Result ret) {
  // The answer to an application may have come first.
  if (ret == FamilyResult::Gone) Say(FamilyHandleType::ApplyJoinFamily, 1);
  if (ret == FamilyResult::NameTaken) Toast(732);  // "This name is taken"
  if (ret == FamilyResult::TooDear) ResourcesLackSys::ShowJumpOrTipWindow(ETipWindownType::DiamondLack);
  if (ret) return;
  m_ui->ShowCreateFamilySuccess();
  PubMethod::PlaySound(AudioType::JobDone);
  SetFamilyList();
}

void FamilyListSys::EnterFamily() {
  // Keeps this object alive through the closing below, even if nobody else holds it.
  Ref<FamilyListSys> alive = this;
  // "You are in no family yet"
  if (!game_client_->family_data_ || !game_client_->family_data_->family_id_) return Toast(745);
  DestroySys();
  FamilySysChamber::GetInstance()->ExitSys();
  FamilySysChamber::GetInstance()->ExitToLobby(LevelIdx::FAMILY);
}
