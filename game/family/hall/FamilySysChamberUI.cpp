/*
 * Builds the hall's screen, fills its pages and sends taps back to FamilySysChamber, which decides
 * what follows. Data runs the other way: the hall calls FamilySysChamberUI, which passes people,
 * sorting and choices on to the page objects it created. Rows come from pools and are filled again
 * for each new list, so a handler must either ask its row for the person at the tap or be replaced
 * at each filling. People have to be shown before one is selected, because selecting only repaints
 * the rows that are there.
 */
#include "game/family/hall/FamilySysChamberUI.h"

#include "abi/FamilyRecords.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/TextureWidget.h"
#include "game/family/functions/FamilyGiftListUI.h"
#include "game/family/hall/FamilyChamberFuncBtns.h"
#include "game/family/hall/FamilyRedPoints.h"
#include "game/family/hall/FamilySysChamber.h"
#include "game/family/hall/FamilySysModifyUI.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/native/Client.h"
#include "game/native/config/ClientData.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/widgets/UISpriteLabel.h"

using VNCommonFunc::AddBtnMsg;
using Widgets::SetText;
using Widgets::Show;

// --- A person.

void FamilyPersonRow::Show(const Ref<FamilyMemberData>& person, int index) {
  // Person and index are kept because SetSelect repaints the row later without being given them
  // again.
  m_person = person;
  m_index = index;
  Widgets::SetName(m_root, "Label_Name", person->m_memberName);
  SetText(m_root, "Label_Level", Lang(945, {person->m_memberLevel}));  // "Lv.{0}"
  SetText(m_root, "Label_Rank", person->m_post);
  // This label carries the last login, not a contribution; the two contributions follow in the
  // labels below.
  SetText(m_root, "Label_CurContribution", person->m_lastLogin);
  SetText(m_root, "Label_WeekContribution", Str(person->m_week));
  SetText(m_root, "Label_HistroyContribution", Str(person->m_histroy));
  SetText(m_root, "Label_Time", person->m_applyTimeStr);
  FamilyWidgets::ShowVip(m_root, person->m_vip);
  FamilyWidgets::ShowBackground(m_root, index);
  // The picture is filled only where the row has one; the frame around it is handled separately
  // below.
  if (auto head = m_root->FindComponent<TextureWidget>("head"))
    head->SetMaterial(PubMethod::GetPlayerIconMaterialById(person->m_head_id));
  PubMethod::ShowPlayerHeadBox(person->m_head_id, m_root->FindComponent<Sprite>("Sprite_Head"), nullptr,
                               nullptr);
}

void FamilyPersonRow::SetSelect(std::int64_t playerID) {
  // The index goes along so that a row that loses the selection gets back the background of its
  // own position.
  FamilyWidgets::ShowBackground(m_root, m_index, m_person->m_playerID == playerID);
}

namespace {

// Rows answer to a tap from the first time on that they are shown.
void ShowPeople(CellPool<FamilyPersonRow>& rows, const FamilyMembers& people,
                const std::function<void(FamilyPersonRow& row)>& bind) {
  // Begins at 0 for each list, so backgrounds follow the place in the list and not the person.
  int index = 0;
  rows.Show(people, [&](FamilyPersonRow& row, const Ref<FamilyMemberData>& person) {
    // A row without a person has never been filled, so it gets its handlers now and just once.
    // This must come before Show, which sets the person and would make the test fail.
    if (!row.Person()) bind(row);
    row.Show(person, index++);
  });
}

void Select(const CellPool<FamilyPersonRow>& rows, std::int64_t playerID) {
  for (int i = 0; i < rows.Count(); ++i) rows[i]->SetSelect(playerID);
}

}  // namespace

// --- The family.

FamilySysChamberFamilyInfo::FamilySysChamberFamilyInfo(Ref<GameObject> page, Back<FamilySysChamber> hall,
                                                       Ref<FamilySysModifyUI> dialogs,
                                                       Ref<LimitLevPanel> limit)
    : UIBase(page),
      m_hall(hall),
      m_rows(CellsOf<FamilyPersonRow>(page->Find("OnLineMemberScroll"),
                                      "FamilySys/FamilySysChamber/OnLinePlayerInfo")) {
  // Read once, when the page is built. Of the two buttons exactly one is shown, and both only
  // change the scene, whatever LeaveFamily sounds like.
  bool isThere = LobbySceneMgr::m_curIdx == LevelIdx::FAMILY;
  ::Show(page, "Button_EnterFamily", !isThere);
  ::Show(page, "Button_LeaveFamily", isThere);
  AddBtnMsg(page, "Button_EnterFamily", {this, [this] { m_hall->LeaveFamily(LevelIdx::FAMILY); }});
  AddBtnMsg(page, "Button_LeaveFamily", {this, [this] { m_hall->LeaveFamily(LevelIdx::LOBBY); }});
  AddBtnMsg(page, "Button_ModifyNotice",
            {this, [=] { dialogs->SetActive(true, FamilySysModifyUI::Notice); }});
  AddBtnMsg(page, "Button_ModifyFamilyName",
            {this, [=] { dialogs->SetActive(true, FamilySysModifyUI::Name); }});
  // Until SetData has run there is no m_data, and a tap does nothing. Afterwards the panel opens
  // with the limit that was last shown.
  AddBtnMsg(page, "Button_LevLimit", {this, [=, this] {
                                        if (m_data) limit->SetData(m_data->m_limitType, m_data->m_limitLev);
                                      }});
  // The page sorts nothing itself. The hall puts its lists in order and then fills the screen
  // again.
  auto sort = [this](FamilyInfoSortType type) { m_hall->OnFamilyInfoSort(type); };
  m_sorting.Add(page->Find("Button_OnlineMember"), FamilyInfoSortType::MemberName, {this, sort});
  m_sorting.Add(page->Find("Button_SortByLevel"), FamilyInfoSortType::Level, {this, sort});
  m_sorting.Add(page->Find("Button_SortByRank"), FamilyInfoSortType::Rank, {this, sort});
}

void FamilySysChamberFamilyInfo::SetData(Ref<FamilyInfoData> family) {
  // Kept for the level limit button, which reads it at the tap.
  m_data = family;
  Widgets::SetName(m_root, "Label_FamilyName", family->m_familyName);
  SetText(m_root, "Label_Level", Str(family->m_level));
  SetText(m_root, "Label_ID", Str(family->m_guide));
  Widgets::SetName(m_root, "Label_LeaderName", family->m_leader);
  SetText(m_root, "Label_MemberInfo", Str(family->m_curNum, " / ", family->m_totalNum));
  SetText(m_root, "Label_ElementInfo", Str(family->m_curNum, "/", family->m_totalNum));
  SetText(m_root, "Label_Cost", Str(family->m_cost, Lang(930)));  // "a day (behind the funds that it costs)"
  // "Everybody (no level needed)"
  SetText(m_root, "Label_LevLimit", family->m_limitType ? Str(family->m_limitLev) : Lang(931));
  SetNotic(family->m_notice);
  // The player's record may be missing; he then counts as no leader and the three buttons stay
  // hidden. They are set again with each SetData, so a change of leader shows at the next one.
  auto player = GameClient::game_client_->family_player_;
  bool isLeader = player && player->rank_ == ToInt(MemberLevel::RankLeader);
  for (const char* button : {"Button_ModifyNotice", "Button_ModifyFamilyName", "Button_LevLimit"})
    ::Show(m_root, button, isLeader);
}

void FamilySysChamberFamilyInfo::SetNotic(Text notice) {
  // The text "null_" stands for a family without a notice and is shown as an empty label.
  SetText(m_root, "Label_Notice", notice == "null_" ? Text("") : notice);
}

void FamilySysChamberFamilyInfo::SetOnLineList(const FamilyMembers& members) {
  SetText(m_root, "Label_OnLineNum", Str(members.Count()));
  ShowPeople(m_rows, members, [this](FamilyPersonRow& row) {
    // Bound once per row, so the person is read at the tap. If a row first showed A and shows B
    // after sorting, the tap selects B; a person captured here would still be A.
    AddBtnMsg(row.GetRoot(), {&row, [this, &row] { m_hall->OnSelectMember(row.Person()->m_playerID); }});
  });
}

void FamilySysChamberFamilyInfo::SetSelectMember(std::int64_t playerID) {
  Select(m_rows, playerID);
}

// --- The members.

FamilySysChamberMemberInfoUI::FamilySysChamberMemberInfoUI(Ref<GameObject> page, Back<FamilySysChamber> hall)
    : UIBase(page),
      m_hall(hall),
      m_members(
          CellsOf<FamilyPersonRow>(page->Find("MemberScroll"), "FamilySys/FamilySysChamber/MemberInfo")),
      m_applicants(
          CellsOf<FamilyPersonRow>(page->Find("AppliesScroll"), "FamilySys/FamilySysChamber/ApplieInfo")),
      m_events(CellsOf<UIBase>(page->Find("EventsScroll"), "FamilySys/FamilySysChamber/EventInfo")),
      m_posts(CellsOf<UIBase>(page->Find("BoardContent"), "FamilySys/FamilySysChamber/FamilyBoardInfo")),
      m_boardEditInput(page->FindComponent<TextInput>("Input_Content")) {
  constexpr int longest = FamilySysChamber::MAX_MSGBOARD_CHICHAR_LENGTH;
  constexpr const char* tabs[] = {"Toggle_MemberList", "Toggle_ApplyList", "Toggle_FamilyEvent",
                                  "Toggle_BoardList"};
  // The index is cast to MemberInfoType, so these names must stand in the order of that enum. Both
  // arrays in Choose have to keep the same order, or a tab would open the wrong panel.
  for (int i = 0; i < 4; ++i) {
    AddBtnMsg(page, tabs[i], {this, [=, this] { Choose(static_cast<MemberInfoType>(i)); }},
              VNCommonFunc::Trigger::OnClick, AudioType::TabChange);
  }
  BindHelp(page, "Btn_Help", "familyChamberHelp");

  // The columns are looked up inside their own panel, because Button_Member and Button_SortByLevel
  // occur in both.
  Ref<GameObject> members = page->Find("MemberList"), applicants = page->Find("AppliesList");
  AddBtnMsg(members, "Button_BrowseFamilyList", {this, [this] { m_hall->BrowseFamilyList(); }});
  AddBtnMsg(members, "Button_OutFamily", {this, [this] { m_hall->OnOutOfFamily(); }});

  using Type = FamilyInfoSortType;
  auto sort = [this](Type type) { m_hall->OnFamilyInfoSort(type); };
  // Names and keys cross here: Button_Now sorts by m_week, Button_Weekend by m_histroy, and
  // Button_Histroy by the last login. Sort in the hall gives these keys their meaning, so a change
  // on one side needs the other.
  const std::pair<const char*, Type> memberColumns[] = {
      {"Button_Member", Type::MemberName}, {"Button_SortByLevel", Type::Level},
      {"Button_SortByRank", Type::Rank},   {"Button_Now", Type::Weekend},
      {"Button_Weekend", Type::Now},       {"Button_Histroy", Type::LastLogin}};
  for (auto [button, type] : memberColumns) m_memberSorting.Add(members->Find(button), type, {this, sort});
  const std::pair<const char*, Type> applicantColumns[] = {{"Button_Member", Type::MemberName},
                                                           {"Button_SortByLevel", Type::Level},
                                                           {"Button_Time", Type::ApplyTime}};
  for (auto [button, type] : applicantColumns)
    m_applicantSorting.Add(applicants->Find(button), type, {this, sort});

  // The field counts characters, while the hall counts Latin letters as half. It therefore lets in
  // 222, enough for a post all in Latin letters; 150 wide letters also fit in here but count as
  // 300, and OnSubmitFamilyBoardInfo turns them down.
  m_boardEditInput->SetCharacterLimit(2 * longest);
  m_boardEditInput->SetPlaceholder(Lang(10270, {longest}));  // "Up to {0} letters"
  AddBtnMsg(page, "Btn_Submit",
            {this, [this] { m_hall->OnSubmitFamilyBoardInfo(m_boardEditInput->GetValue()); }});
  // Both points start hidden, until ShowPoints sets them from the real state.
  ShowRedPoint(false);
  ShowMsgBoardPoint(false);
}

void FamilySysChamberMemberInfoUI::Choose(MemberInfoType tab) {
  m_tab = tab;
  const char* const panels[] = {"MemberList", "AppliesList", "FamilyEvents", "BoardList"};
  const char* const tabs[] = {"Toggle_MemberList", "Toggle_ApplyList", "Toggle_FamilyEvent",
                              "Toggle_BoardList"};
  // One pass opens the chosen panel and closes the others. On each tab either Checkmark or
  // Background is visible, never both.
  for (int i = 0; i < 4; ++i) {
    ::Show(m_root, panels[i], i == tab);
    ::Show(m_root->Find(tabs[i]), "Checkmark", i == tab);
    ::Show(m_root->Find(tabs[i]), "Background", i != tab);
  }
  // Each choice asks the server again, even if the tab was open already. The member list needs no
  // request, since the hall fills it through SetMemberList.
  if (tab == ApplyList) m_hall->OnShowAppliesListUI();
  if (tab == FailyEvent) m_hall->BrowsFamilyLog();
  if (tab == BoardList) m_hall->RequestMsgBoardData();
}

void FamilySysChamberMemberInfoUI::SetSrotInfo(FamilyInfoSortType type, bool increasing) {
  // Both headings get the same state, because the hall sorts members and applicants by one column.
  m_memberSorting.Show(type, increasing);
  m_applicantSorting.Show(type, increasing);
}

void FamilySysChamberMemberInfoUI::SetCountInfo(int count, int most, int online) {
  SetText(m_root, "Label_MemberInfo", Str(count, "/", most));
  SetText(m_root, "Label_OnLineNum", Str(online));
}

void FamilySysChamberMemberInfoUI::SetMemberList(const FamilyMembers& members) {
  ShowPeople(m_members, members, [this](FamilyPersonRow& row) {
    AddBtnMsg(row.GetRoot(), {&row, [this, &row] { m_hall->OnSelectMember(row.Person()->m_playerID); }});
  });
}

void FamilySysChamberMemberInfoUI::SetSelectMember(std::int64_t playerID) {
  Select(m_members, playerID);
}

void FamilySysChamberMemberInfoUI::SetAppliesList(const FamilyMembers& applicants) {
  // Without a row of rights for the player's rank nobody can be let in or refused, but the
  // applicants are still listed.
  auto own = FamilySysRankLimitDataMap::OfPlayer();
  bool decides = own && own->m_handleApply;
  ::Show(m_root->Find("AppliesList"), "EmptyTips", !applicants.Count());
  ShowPeople(m_applicants, applicants, [&](FamilyPersonRow& row) {
    // For an applicant m_familyID holds the number of the application, which is what the hall
    // sends with its accept and reject commands. The lambda reads it at the tap, from whomever the
    // row shows then.
    auto application = [&row] { return row.Person()->m_familyID; };
    AddBtnMsg(row.GetRoot(), "Button_Agree", {&row, [=, this] { m_hall->OnAcceptJoin(application()); }});
    AddBtnMsg(row.GetRoot(), "Button_Cancel", {&row, [=, this] { m_hall->OnRejectJoin(application()); }});
    AddBtnMsg(row.GetRoot(), "Button_Chat", {&row, [this, &row] { m_hall->OnChatWithPlayer(row.Person()); }});
  });
  // Done for all rows after each filling and not while binding: binding happens once per row, but
  // the player's right to decide may change between two lists.
  for (int i = 0; i < m_applicants.Count(); ++i) {
    for (const char* button : {"Button_Agree", "Button_Cancel"})
      ::Show(m_applicants[i]->GetRoot(), button, decides);
  }
}

void FamilySysChamberMemberInfoUI::SetEventsList(const List<Text>& lines) {
  ::Show(m_root->Find("FamilyEvents"), "EmptyTips", !lines.Count());
  int index = 0;
  m_events.Show(lines, [&](UIBase& row, const Text& line) {
    SetText(row.GetRoot(), "Label_Content", line);
    FamilyWidgets::ShowBackground(row.GetRoot(), index++);
  });
}

void FamilySysChamberMemberInfoUI::SetBoardData(const Ref<FamilyMsgBoardData>& board) {
  ::Show(m_root, "InputInfo", board->hasEditPrivilege);
  ::Show(m_root->Find("BoardList"), "EmptyTips", !board->boardItemDatas.Count());
  m_posts.Show(board->boardItemDatas, [&](UIBase& row, const Ref<GameClient::FamilyMsgBoardItemData>& post) {
    Ref<GameObject> root = row.GetRoot();
    // Must come before Label_Content is filled below, as that reads the post's own text. The call
    // in OnSubmitFamilyBoardInfo has its two flags the other way round and only tests.
    GameClient::stringFilter(post->content, false, true);  // which masks what is better not said
    Widgets::SetName(root, "Label_Name", post->name);
    root->FindComponent<UISpriteLabel>("VipNum")->SetText(post->vip);
    SetText(root, "Label_Time", GameClient::getDateTime(static_cast<double>(post->sendTime)).ToText());
    SetText(root, "Label_Content", post->content);
    root->FindComponent<TextureWidget>("Texture_Icon")
        ->SetMaterial(PubMethod::GetPlayerIconMaterialById(post->headIconid));
    PubMethod::ShowPlayerHeadBox(post->headIconid, root->FindComponent<Sprite>("Sprite_HeadBox"), nullptr,
                                 root->FindComponent<Sprite>("Sprite_VIP"));
    ::Show(root, "Btn_Delete", board->hasEditPrivilege);
    // This handler captures the post itself, unlike those of the people rows, so it has to be
    // replaced at each filling. Otherwise a reused row would delete the post it showed before.
    VNCommonFunc::ChangeBtnMsg(root->Find("Btn_Delete"),
                               {this, [=, this] { m_hall->OnDeleteFamilyBoard(post->guid, post->name); }});
    // Replaced for the same reason. A tap on one's own picture reaches the hall too, which answers
    // with a message instead of a request.
    VNCommonFunc::ChangeBtnMsg(root->Find("Texture_Icon"),
                               {this, [=, this] { m_hall->OnShowPlayerInfo(post->dbId); }});
  });
  // Comes after the posts are in place, since only then is it settled which one is last.
  if (auto view = m_root->FindComponent<ScrollView>("BoardContent")) view->ShowLastOne(false);
}

void FamilySysChamberMemberInfoUI::ClearBoardInputContent() {
  m_boardEditInput->SetValue("");
}
void FamilySysChamberMemberInfoUI::ShowRedPoint(bool show) {
  ::Show(m_root, "Sprite_Point", show);
}
void FamilySysChamberMemberInfoUI::ShowMsgBoardPoint(bool show) {
  ::Show(m_root, "Sprite_MsgBoardPoint", show);
}

// --- The screen.

FamilySysChamberUI::FamilySysChamberUI(FamilySysChamber* hall)
    : UIBase(Text("FamilySys/FamilySysChamber/FamilySysChamber")) {
  AddBtnMsg(m_root, "Button_Back", {hall, [=] { hall->ExitSys(); }});
  // Both stocks lead to the same place: AddFamilyCoin opens the warehouse, whichever button was
  // tapped.
  for (const char* stock : {"ToolBar_FamilyCoin", "ToolBar_HuFu"})
    AddBtnMsg(m_root->Find(stock), "Btn_Add", {hall, [=] { hall->AddFamilyCoin(); }});
  const std::pair<FalimyChamberFuncType, const char*> tabs[] = {
      {FalimyChamberFuncType::FamilyInfo, "Toggle_Family"},
      {FalimyChamberFuncType::MemberInfo, "Toggle_Member"},
      {FalimyChamberFuncType::GiftInfo, "Toggle_Gift"},
      {FalimyChamberFuncType::ActivityInfo, "Toggle_Activity"},
      {FalimyChamberFuncType::UpLevel, "Toggle_UpLevel"}};
  for (auto [page, name] : tabs) {
    // The name page comes from a structured binding, so the lambda gets a copy of its own. A tap
    // changes nothing here directly: the hall keeps the page and then calls SetUIToggle.
    m_togglDic.Add(page, New<ToogleInfo>(m_root->Find(name), UIMsgDelegate{hall, [=, page = page] {
                                                                             hall->OnSelectUIType(page);
                                                                           }}));
  }
  // Neither this nor the limit panel becomes a member. The button handlers of the family page hold
  // copies of the references, and through them the two stay in being.
  auto dialogs = New<FamilySysModifyUI>(m_root);
  auto limit = New<LimitLevPanel>(m_root);
  m_familyInfo = New<FamilySysChamberFamilyInfo>(m_root->Find("FamilyInfoMain"), hall, dialogs, limit);
  m_memberInfo = New<FamilySysChamberMemberInfoUI>(m_root->Find("MemberInfoMain"), hall);
  m_giftInfo = New<FamilyGiftListUI>(m_root->Find("GiftInfoMain"));
  m_activityInfo = New<FamilyActivityListUI>(m_root->Find("ActivityInfo"));
  m_btns = New<FamilyChamberFuncBtns>(m_root, hall);
}

void FamilySysChamberUI::Destroy() {
  // The pages sit on objects below this root, so they are let go before the base class takes the
  // root down. After this no setter of the screen may be called, as they use the pages without a
  // test.
  m_familyInfo = nullptr;
  m_memberInfo = nullptr;
  m_giftInfo = nullptr;
  m_activityInfo = nullptr;
  m_btns = nullptr;
  UIBase::Destroy();
}

void FamilySysChamberUI::SetUIToggle(FalimyChamberFuncType page) {
  // UpLevel has a tab but no page object here. When it is chosen all four pages go off, and the
  // hall shows the buildings through FamilyBulidMgrSys.
  for (auto [type, tab] : m_togglDic) tab->Select(type == page);
  m_familyInfo->Enable(page == FalimyChamberFuncType::FamilyInfo);
  m_memberInfo->Enable(page == FalimyChamberFuncType::MemberInfo);
  m_giftInfo->Enable(page == FalimyChamberFuncType::GiftInfo);
  m_activityInfo->Enable(page == FalimyChamberFuncType::ActivityInfo);
  // The buttons belong to a member picked on the page before, so a change of page takes them away.
  SetBtnsUIActive(false);
}

void FamilySysChamberUI::RefreshMoney(int coin, int stone) {
  SetText(m_root, "Label_FamilyCoin", Str(coin));
  SetText(m_root, "Label_HuFu", Str(stone));
}

void FamilySysChamberUI::SetFamilyMembersList(const FamilyMembers& members, bool onLine) {
  // The flag picks the page object, whichever is visible: those online go to the family page, the
  // whole list to the members page.
  onLine ? m_familyInfo->SetOnLineList(members) : m_memberInfo->SetMemberList(members);
}

void FamilySysChamberUI::SetSelectMember(std::int64_t playerID) {
  // Both pages are told, since either may have a row for this member. Where he is missing, all
  // rows simply go back to their normal background.
  m_familyInfo->SetSelectMember(playerID);
  m_memberInfo->SetSelectMember(playerID);
}

void FamilySysChamberUI::SetFamilySortInfo(FamilyInfoSortType type, bool increasing) {
  m_familyInfo->SetSortInfo(type, increasing);
  m_memberInfo->SetSrotInfo(type, increasing);
}

void FamilySysChamberUI::ShowPoints() {
  using namespace FamilyRedPoints;
  // Works only for pages entered in m_togglDic by the constructor, because the entry is used at
  // once.
  auto showOnTab = [this](FalimyChamberFuncType page, bool show) {
    m_togglDic[page]->m_point->SetActive(show);
  };
  bool anyActivity = false, anyGift = false;
  for (FamilyFuncType activity : activities) {
    m_activityInfo->ShowRedPoint(Waits(activity), activity, IsOpen(activity));
    // Collected across the loop, so the tab is marked as soon as one activity waits, while each
    // entry still gets its own point and its open state.
    anyActivity |= Waits(activity);
  }
  m_activityInfo->ShowSystems();
  for (FamilyGiftType gift : gifts) {
    m_giftInfo->ShowItemPoint(Waits(gift), gift, IsOpen(gift));
    anyGift |= Waits(gift);
  }
  bool isUnread = FamilySysChamber::GetInstance()->IsBoardUnread();
  m_memberInfo->ShowRedPoint(HaveApplicants());
  m_memberInfo->ShowMsgBoardPoint(isUnread);
  // The tab joins two causes that are shown apart inside it. With no applicants but an unread
  // post, the applicants' point stays off, while the board's point and this one are on.
  showOnTab(FalimyChamberFuncType::MemberInfo, HaveApplicants() || isUnread);
  showOnTab(FalimyChamberFuncType::ActivityInfo, anyActivity);
  showOnTab(FalimyChamberFuncType::GiftInfo, anyGift);
  showOnTab(FalimyChamberFuncType::UpLevel, CanBuild());
}

void FamilySysChamberUI::SetShowBtns(const Ref<FamilyMemberData>& member, const List<int>& actions,
                                     const List<MemberLevel>& posts) {
  // Only hands over what fits this member; the buttons for the posts wait for ShowBtns, which the
  // hall calls on ShowAppointBtns.
  m_btns->SetShowBtns(member, actions, posts);
}
void FamilySysChamberUI::ShowBtns() {
  m_btns->ShowBtns();
}
void FamilySysChamberUI::SetBtnsUIActive(bool active) {
  m_btns->Enable(active);
}
