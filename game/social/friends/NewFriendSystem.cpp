/*
 * Runs friendship, applications, stamina gifts and private chat between the screen and the native
 * library. A touch on the screen becomes a text command; the library changes its model and answers
 * with an event, and Fill draws people, dots and counts anew from that model and the state kept
 * here. What is open is held in m_tab and m_chosen, where m_chosen is a player's id, nobody (0) or
 * applications (-1), so "greater than nobody" means a real player. SwitchTab forgets the choice,
 * so Choose has to come after it. The event handlers are registered for as long as the system
 * lives, and must therefore reckon with windows that aren't there.
 */
#include "game/social/friends/NewFriendSystem.h"

#include "abi/ActivityEnums.h"
#include "abi/FriendResults.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "abi/SocialRecords.h"
#include "engine/base/Numbers.h"
#include "engine/draw/TextLayout.h"
#include "game/activities/returning/BackflowShopSys.h"
#include "game/activities/returning/RegressPackSysManager.h"
#include "game/activities/returning/SummonFriendsSys.h"
#include "game/core/Changes.h"
#include "game/core/Seen.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VornCore.h"
#include "game/guide/NPCWordInstructionDialog.h"
#include "game/lobby/scene/LobbyPlayerInfo.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/ItemData.h"
#include "game/native/events/SocialEvents.h"
#include "game/native/model/Player.h"
#include "game/social/chat/ChatDialogMgr.h"
#include "game/social/friends/FriendDialogs.h"
#include "game/social/friends/FriendSystemMainUi.h"
#include "game/social/players/RoleClickManager.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Rewards.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

constexpr int theFriends = 1;      // of the two circles that the commands know
constexpr int shownContacts = 20;  // of those talked to last

const RedTip redTip(ELimitSystemType_Friend, [] {
  // The dot can be asked for before this system exists, and then there is nothing to show.
  auto friends = VornCore::GetInstance()->GetSubSysMgr()->GetSubSys<NewFriendSystem>();
  return friends && friends->CheckShowRedTips();
});

Ref<FriendSystem> Model() {
  return game_client_->friend_sys_;
}

// Null when the player isn't in the list; callers use that as the test for membership.
Ref<SPlayerFriendInfo> FindIn(const List<Ref<SPlayerFriendInfo>>& people, std::int64_t player) {
  return people.Find([=](auto& one) { return one->friend_db_id_ == player; });
}

// The key under which an application counts as seen, "application 700001" for instance.
// HasNewApplications and ShowApplications must build it alike, or the dot would never go out.
Text Application(std::int64_t player) {
  return Str("application ", player);
}

bool IsFriend(std::int64_t player) {
  return static_cast<bool>(FindIn(Model()->friends_, player));
}

bool CanSendStamina(const Ref<SPlayerFriendInfo>& one) {
  return !one->is_send_power_;
}
bool HasGift(const Ref<SPlayerFriendInfo>& one) {
  // A gift waits while there is stamina in it that hasn't been taken: 5 and not received yet
  // counts, 0 doesn't, nor does 5 already received.
  return one->power_num_ > 0 && !one->is_receive_power_;
}

// Toasts by the codes with which the native library answers; 0 is success.
void ToastResult(std::int32_t result, std::initializer_list<std::pair<int, int>> texts) {
  // A code that isn't in the list passes without any toast.
  for (auto [code, text] : texts) {
    if (code == result) return Toast(text);
  }
}

}  // namespace

NewFriendSystem::NewFriendSystem() : SubSysBase(ESubSys::Friend) {
  // Called by the base's name because this class overrides RegisterHandler with an empty body; a
  // plain call would do nothing.
  SubSysBase::RegisterHandler();
  On(ServerEvents::HandleSearchFriendsResultCmd, &NewFriendSystem::OnRecommendations);
  On(ServerEvents::HandleSearchFriendResultCmd, &NewFriendSystem::OnSearchResult);
  On(ServerEvents::HandleDelFriendInfoCmd, &NewFriendSystem::OnFriendRemoved);
  On(ServerEvents::HandleSendFriendPowerCmd, &NewFriendSystem::OnSent);
  On(ServerEvents::HandleSendAllFriendsPowerCmd, &NewFriendSystem::OnAllSent);
  On(ServerEvents::HandleReceievePowerCmd, &NewFriendSystem::OnReceived);
  On(ServerEvents::HandleReceieveAllPowerCmd, &NewFriendSystem::OnAllReceived);
  On(ServerEvents::HandleAddChatMessage, &NewFriendSystem::OnChatMessage);
  CheckAccount();
}

bool NewFriendSystem::HasNewApplications() const {
  return Model()->friend_requests_.FindIndex(
             [](auto& one) { return !Seen::Has(Application(one->friend_db_id_)); }) >= 0;
}
bool NewFriendSystem::CheckShowRedTips() const {
  return HasNewApplications() || m_unread.Count() > 0;
}

// --- Coming and leaving.

void NewFriendSystem::EnterSys(double time, Ref<ChangeSysPara> para) {
  SubSysBase::EnterSys(time, para);
  // Before anything is built or drawn, as contacts, unread marks and conversations belong to one
  // account.
  CheckAccount();
  if (!m_mainUi) Build();
  // Coming back restores what was open, and this has to be asked first. Otherwise a player handed
  // over opens the chat with him, and without one new applications go before the list of friends.
  if (para && !para->m_bForward) {
    OpenAsLeft();
  } else if (para && para->optionalParam.Is<Ref<LobbyPlayerInfo>>()) {
    OpenChat(*para->optionalParam.As<Ref<LobbyPlayerInfo>>());
  } else {
    HasNewApplications() ? OpenAt(applications) : SwitchTab(FriendTab::Friends);
  }
  // Bound to the window's root, so that changes of the model refill this window.
  Follow(m_mainUi->GetRoot(), {this, &NewFriendSystem::Fill});
}

void NewFriendSystem::ExitSys() {
  auto close = [](auto& window) {
    // The member is emptied before the window is destroyed, so whatever Destroy sets off finds no
    // window here. m_tab and m_chosen are left as they are, since OpenAsLeft needs them on the way
    // back.
    if (auto gone = std::exchange(window, nullptr)) gone->Destroy();
  };
  close(m_confirmation);
  close(m_searchUi);
  close(m_mainUi);
  BackflowShopSys::GetIns()->Close();
  SummonFriendsSys::GetIns()->Close();
  SubSysBase::ExitSys();
}

void NewFriendSystem::Build() {
  m_mainUi = New<FriendSystemMainUi>();
  // The callbacks are set before the first Fill, because ShowPeople hands them on to the rows.
  m_mainUi->OnSwitchTab = {this, &NewFriendSystem::SwitchTab};
  // No person means that the row of the applications was touched.
  m_mainUi->OnChoose = {this,
                        [this](Person person) { Choose(person ? person->friend_db_id_ : applications); }};
  m_mainUi->OnDetail = {this, &NewFriendSystem::ViewPlayerDetail};
  m_mainUi->OnSendStamina = {this, &NewFriendSystem::SendStamina};
  m_mainUi->OnReceiveStamina = {this, &NewFriendSystem::ReceiveStamina};
  m_mainUi->OnSendText = {this, &NewFriendSystem::SendChat};
  m_mainUi->OnLink = {this, &NewFriendSystem::OnApplicationLink};
  m_mainUi->On("SearchFriendsButton", {this, &NewFriendSystem::ShowSearch});
  m_mainUi->On("SendAllButton", {this, &NewFriendSystem::SendAllStamina});
  m_mainUi->On("ReceiveAllButton", {this, &NewFriendSystem::ReceiveAllStamina});
  m_mainUi->On("AddStrangerAsFriendButton", {this, [this] { AskToAddFriend(m_chosen); }});
  m_mainUi->On("btn_ignoreAll", {this, &NewFriendSystem::IgnoreAll});
  m_mainUi->On("btn_agreeAll", {this, &NewFriendSystem::AgreeAll});
  m_mainUi->On("btn_BackflowShop", {this, [] { BackflowShopSys::GetIns()->OpenUI(); }});
  m_mainUi->On("btn_CBFriends", {this, [] { SummonFriendsSys::GetIns()->OpenUI(); }});
  m_mainUi->On(
      "btn_btn_instruction",
      {this, [] { NPCWordInstructionDialog::GetInstance()->ShowExplain("backflow_friend", nullptr); }});
  m_mainUi->On("CloseButton", {this, &NewFriendSystem::OnClose});
  m_mainUi->ShowWaysOfReturning(BackflowShopSys::IsOpen(), RegressPackSysManager::systemOpen());
  // A new window asks for recommendations again, at the first touch of the search button.
  m_haveRecommendations = m_hasSearched = false;
  ReqMsg();
}

void NewFriendSystem::OpenAt(std::int64_t player) {
  m_mainUi->ShowTab(FriendTab::LatestContacts);
  // Called outright, as the toggle may stand on this tab already and then has no change to report.
  // Choose follows because SwitchTab sets the choice back to nobody.
  SwitchTab(FriendTab::LatestContacts);
  Choose(player);
}

void NewFriendSystem::OpenAsLeft() {
  // Kept aside, since SwitchTab resets m_chosen. Somebody who has left the tab's list in the
  // meantime isn't chosen again, and the screen then shows that nobody is.
  std::int64_t chosen = m_chosen;
  m_mainUi->ShowTab(m_tab);
  SwitchTab(m_tab);
  if (chosen == applications || FindIn(GetPeopleOfTab(), chosen)) Choose(chosen);
}

void NewFriendSystem::OnClose() {
  ChatDialogMgr::GetInstance()->StopAndClearVoiceAutoPlay();
  PubMethod::ToLobby();
}

// Whom one wants to talk to comes first among the contacts.
void NewFriendSystem::OpenChat(const LobbyPlayerInfo& player) {
  // The chat needs a friend's record, also for a stranger from the lobby, so one is made from what
  // the lobby knows. He is entered as online without being asked about.
  auto person = New<SPlayerFriendInfo>();
  person->friend_db_id_ = player.m_dbPlayerID;
  person->headIcon_id_ = player.headIconId;
  person->level_ = player.m_playerLv;
  person->vip_level_ = static_cast<std::uint8_t>(player.m_vipLevel);
  person->name_ = player.m_playerName;
  person->prof_ = static_cast<std::uint8_t>(player.m_playerType);
  person->family_name_ = player.faminlyName;
  person->family_id = player.familyId;
  person->online_ = 1;
  // An older record of the same player goes first, so that m_contacts holds him once and with the
  // newer data.
  m_contacts.RemoveAll([&](auto& one) { return one->friend_db_id_ == person->friend_db_id_; });
  m_contacts.Add(person);
  // Counts as if one had talked to him just now, which moves him to the front. It must precede
  // OpenAt, whose Fill already reads that order.
  SetLastMessageTime(person->friend_db_id_, static_cast<std::int64_t>(getDateSec()));
  OpenAt(person->friend_db_id_);
}

// --- The list of people.

void NewFriendSystem::SwitchTab(FriendTab tab) {
  // Tab and choice are set first, because Fill reads both. The table is cleared here since Fill
  // draws no conversation, and the old one would stay beside a list in which nobody is chosen.
  m_tab = tab;
  m_chosen = nobody;
  m_mainUi->ClearMessages();
  m_mainUi->Show({.tab = tab});
  Fill();
  m_mainUi->ScrollPeopleToStart();
}

void NewFriendSystem::ShowWhatWaits() {
  auto friends = Model()->friends_;
  bool canSend = friends.FindIndex(&CanSendStamina) >= 0, canReceive = friends.FindIndex(&HasGift) >= 0;
  m_mainUi->ShowGifts(canSend, canReceive);
  // A gift lights the dot of the friends' tab just while another tab is open; on the tab itself
  // the button for receiving already shows it.
  m_mainUi->ShowDot(FriendTab::Friends,
                    HaveAnyUnreadMessage() || (canReceive && m_tab != FriendTab::Friends));
  m_mainUi->ShowDot(FriendTab::LatestContacts, m_unread.Count() > 0 || HasNewApplications());
}

NewFriendSystem::People NewFriendSystem::GetPeopleOfTab() {
  // For the contacts this isn't a mere look: GetLatestContacts also brings m_contacts up to date.
  return m_tab == FriendTab::Friends ? Model()->friends_ : GetLatestContacts();
}

NewFriendSystem::People NewFriendSystem::GetLatestContacts() {
  // The model's records replace those kept here, such as one that OpenChat made from the lobby.
  for (auto contact : Model()->recent_contacts_) {
    m_contacts.RemoveAll([&](auto& one) { return one->friend_db_id_ == contact->friend_db_id_; });
    m_contacts.Add(contact);
  }
  auto people = People::New();
  // Those talked to come first, in the order of m_talkedTo, then the model's other contacts. With
  // 7 and 3 talked to and 3 and 9 in the model, the list is 7, 3, 9. A player of whom there is no
  // record among contacts or friends is left out. What exceeds shownContacts is cut from the end:
  // of 23 people the last three go.
  for (std::int64_t player : m_talkedTo) {
    Person person = FindIn(m_contacts, player);
    if (!person) person = FindIn(Model()->friends_, player);
    if (person) people.Add(person);
  }
  for (auto contact : Model()->recent_contacts_) {
    if (!m_talkedTo.Contains(contact->friend_db_id_)) people.Add(contact);
  }
  while (people.Count() > shownContacts) people.RemoveAt(people.Count() - 1);
  return people;
}

void NewFriendSystem::Fill() {
  // Comes first because it notes the applications as seen; the row and the dots further down then
  // no longer call them new. An open conversation isn't redrawn by Fill, just its button for
  // adding a stranger.
  if (m_chosen == applications) ShowApplications();
  if (m_chosen > nobody) m_mainUi->ShowAddStranger(!IsFriend(m_chosen));
  m_mainUi->ShowPeople(GetPeopleOfTab(), m_tab, m_chosen, m_unread);
  m_mainUi->ShowApplicationsRow(m_tab == FriendTab::LatestContacts, m_chosen == applications,
                                HasNewApplications());
  m_mainUi->SetFriendCount(Model()->friends_.Count(), getAllBuyCurrencyTime(EVipFuncType_FriendNum));
  ShowWhatWaits();
}

void NewFriendSystem::Choose(std::int64_t player) {
  if (player != m_chosen) m_mainUi->ClearInput();  // it was meant for somebody else
  m_chosen = player;
  // Before Fill, so that the row and the dots are drawn without the mark. The applications need no
  // drawing here, as Fill does that itself.
  MarkUnread(player, false);
  if (player != applications) ShowConversation();
  Fill();
}

void NewFriendSystem::ShowConversation() {
  // Show first: it hides the "no messages" picture, which ShowConversation then puts back if
  // nothing was written.
  m_mainUi->Show({.tab = m_tab, .chat = true, .stranger = !IsFriend(m_chosen)});
  // A player found in no list still gets his conversation, with 0 for the head.
  Person person = Find(m_chosen);
  m_mainUi->ShowConversation(m_conversations.Of(m_chosen), person ? person->headIcon_id_ : 0);
}

void NewFriendSystem::ShowApplications() {
  m_mainUi->Show({.tab = m_tab, .applications = true, .nothing = !Model()->friend_requests_.Count()});
  std::vector<Text> notices;
  for (auto applicant : Model()->friend_requests_) {
    std::int64_t player = applicant->friend_db_id_;
    // Being listed here is what makes an application seen.
    Seen::Note(Application(player));
    // The id is put in for {1} before the name is put in for {0}. The other way round, a name that
    // itself contains "{1}" would have the id written into it.
    Text name = TextLayout::Literal(applicant->name_);
    // "{0} wants to be your friend..."
    notices.push_back(IsFriend(player) ? Lang(1341, {name})  // "You and {0} are friends now"
                                       : Lang(1342).Replace("{1}", Str(player)).Replace("{0}", name));
  }
  m_mainUi->ShowNotices(notices);
}

// The reverse of OpenChat: a friend's record becomes the lobby's kind, which the menu of
// RoleClickManager takes. Friends and others get different menus.
void NewFriendSystem::ViewPlayerDetail(Person person) {
  auto player = New<LobbyPlayerInfo>();
  player->m_playerName = person->name_;
  player->m_playerLv = person->level_;
  player->m_vipLevel = person->vip_level_;
  player->m_playerType = person->prof_;
  player->headIconId = person->headIcon_id_;
  player->m_playerID = static_cast<int>(person->friend_db_id_);
  player->m_dbPlayerID = person->friend_db_id_;
  player->faminlyName = person->family_name_;
  player->familyId = person->family_id;
  RoleClickManager::GetInstance()->showFunctionUI(player, IsFriend(person->friend_db_id_)
                                                              ? VNEnum::PlayerSceneEnum::Friend
                                                              : VNEnum::PlayerSceneEnum::LobbyPlayer);
}

// --- Applications and new friends.

NewFriendSystem::Person NewFriendSystem::Find(std::int64_t player) const {
  auto model = Model();
  // The first list that knows the player wins, so for a friend who is also a contact the contact's
  // record is returned, not the one in friends_. Null if no list has him.
  for (const People& people : {m_contacts, model->searched_players_.Values(), model->friend_recommends_,
                               model->friend_requests_, model->friends_}) {
    if (Person person = FindIn(people, player)) return person;
  }
  return nullptr;
}

void NewFriendSystem::AskToAddFriend(std::int64_t player) {
  Person person = Find(player);
  if (!person) return Toast(1343);  // "That player can't be found"
  // At most one such box is open; a second question replaces the first.
  if (m_confirmation) m_confirmation->Destroy();
  bool hasApplied = FindIn(Model()->friend_requests_, player) != nullptr;
  // Friendship is looked up again when the button is pressed, since it may have come about while
  // the box was open. In that case AddFriend just says so. The box holds the record itself, so it
  // doesn't matter if the player has dropped out of the lists by then.
  auto add = [this, person] {
    IsFriend(person->friend_db_id_) ? AddFriend(person->friend_db_id_)
                                    : PubMethod::AskForFriendship(person->name_);
  };
  m_confirmation = New<AddFriendMessageBox>(person, hasApplied, Callback<>{this, add});
}

void NewFriendSystem::AddFriend(std::int64_t player) {
  Person person = Find(player);
  if (!person) return;
  // "is your friend already"
  if (IsFriend(player)) return Toast(Str(TextLayout::Literal(person->name_), Lang(1344)));
  // The command names the player, it doesn't carry his id. Agreeing to an application goes the
  // same way as making one.
  VornCore::HandleGMCmd(Str("applyAddFriend ", person->name_));
}

constexpr int nobodyFound = 10625;

void NewFriendSystem::AddAll(People people) {
  constexpr int sent = 85;
  if (!people.Count()) return Toast(nobodyFound);
  // Walks over a copy, because the list handed in can be the model's own and may change while the
  // commands go out. Friends are skipped here, or AddFriend would raise a toast for each of them.
  for (Person person : people.Copy()) {
    if (!IsFriend(person->friend_db_id_)) AddFriend(person->friend_db_id_);
  }
  // The commands have gone out either way; without room for more friends just this message is left
  // out.
  if (PubMethod::HasRoomForFriends()) Toast(sent);
}

// "Player:700001"
void NewFriendSystem::OnApplicationLink(Text url) {
  // "Player:700001" splits into "Player" and "700001" and asks about 700001. Another kind of link
  // is ignored, and an id that can't be read becomes 0, the value of nobody.
  auto parts = url.Split(":");
  if (parts.Count() > 1 && parts[0] == "Player") AskToAddFriend(ParseInt64(parts[1]).value_or(0));
}

constexpr int nobodyApplied = 10624;

void NewFriendSystem::IgnoreAll() {
  if (!Model()->friend_requests_.Count()) return Toast(nobodyApplied);
  Model()->friend_requests_.Clear();
  VornCore::HandleGMCmd("refuseApplicants");
  // The list was emptied here without waiting for an answer, so whoever follows the changes has to
  // be told; that is how the notices and dots go away.
  Changes::Tell();
}
void NewFriendSystem::AgreeAll() {
  if (!Model()->friend_requests_.Count()) return Toast(nobodyApplied);
  // A copy again, since an applicant may leave the list once he is accepted.
  for (auto applicant : Model()->friend_requests_.Copy()) AddFriend(applicant->friend_db_id_);
}

void NewFriendSystem::ShowSearch() {
  // Without recommendations the window doesn't open yet: they are requested, and OnRecommendations
  // calls this again when they arrive.
  if (!m_haveRecommendations) return RequestRecommendations();
  if (m_searchUi) m_searchUi->Destroy();
  m_searchUi = New<SearchFriendUi>();
  m_searchUi->OnAnother = {this, &NewFriendSystem::RequestRecommendations};
  m_searchUi->OnSearch = {this, &NewFriendSystem::Search};
  m_searchUi->OnAdd = {this, &NewFriendSystem::AskToAddFriend};
  m_searchUi->OnAddAll = {this, &NewFriendSystem::AddAll};
  // Set before ShowFound is bound, so the new window begins with the recommendations and not with
  // an earlier search.
  m_hasSearched = false;
  Follow(m_searchUi->GetRoot(), {this, &NewFriendSystem::ShowFound});
}

void NewFriendSystem::RequestRecommendations() {
  // One letter apart from Search's command: "searchFriends " asks for recommendations,
  // "searchFriend " with a name looks for one player.
  VornCore::HandleGMCmd("searchFriends ");
  m_hasSearched = false;
}

void NewFriendSystem::Search(Text name) {
  // What can be told without the server is refused here, and each refusal has its own text. The
  // name must match a friend's exactly to count as a friend already.
  if (name.IsEmpty()) return Toast(1311);                        // "Please enter a name"
  if (stringFilter(name, true, false) != 0) return Toast(1312);  // "Holds characters that can't be used"
  // "You are friends already"
  if (Model()->friends_.FindIndex([&](auto& one) { return one->name_ == name; }) >= 0) return Toast(1313);
  if (name == game_client_->player_->playerName_) return Toast(1314);  // "You can't be your own friend"
  VornCore::HandleGMCmd(Str("searchFriend ", name));
  // From here on ShowFound takes the players found instead of the recommendations, until
  // recommendations are requested again.
  m_hasSearched = true;
}

void NewFriendSystem::ShowFound() {
  // Needs m_searchUi, which ShowSearch sets before it binds this.
  m_searchUi->Show(m_hasSearched ? Model()->searched_players_.Values() : Model()->friend_recommends_);
}

void NewFriendSystem::OnRecommendations() {
  // The answer can come after the screen was closed, and must not open a search window then.
  if (!m_mainUi) return;
  constexpr int nobodyElse = 10725;
  auto found = Model()->friend_recommends_;
  auto isNew = [this](auto& person) { return !m_recommended.Contains(person->friend_db_id_); };
  if (!found.Count()) {
    Toast(nobodyFound);
  } else if (m_haveRecommendations && found.FindIndex(isNew) < 0) {
    Toast(nobodyElse);
  }
  m_recommended = m_recommended.New();
  for (auto person : found) m_recommended.Add(person->friend_db_id_);
  // The flag is raised before ShowSearch runs; were it still down, ShowSearch would send another
  // request instead of opening the window.
  if (!std::exchange(m_haveRecommendations, true)) ShowSearch();
  if (m_searchUi) m_searchUi->ToStart();
}

void NewFriendSystem::OnSearchResult(std::int32_t result) {
  // Here 0 means that nobody was found, unlike the stamina results, where it is success. The
  // earlier finds are cleared so that they don't pass for the answer.
  if (!result) {
    Model()->searched_players_.Clear();
    Toast(1340);  // "No such player"
  }
  if (m_searchUi) m_searchUi->ToStart();
}

void NewFriendSystem::OnFriendRemoved() {
  CheckAccount();
  People contacts = GetLatestContacts();
  // Over a copy, as MarkUnread changes m_unread. Contacts beyond the shown number count as being
  // in no list too.
  for (std::int64_t player : m_unread.Copy()) {  // nobody can open what is in no list
    if (!IsFriend(player) && !FindIn(contacts, player)) MarkUnread(player, false);
  }
  bool isTalkedTo = m_mainUi && m_chosen > nobody;
  // Whoever is no longer in the open tab's list can't stay chosen, so the tab is opened afresh. On
  // the friends' tab that closes the chat with the friend removed; among the contacts he may still
  // be listed, and the chat stays.
  if (isTalkedTo && !FindIn(GetPeopleOfTab(), m_chosen)) SwitchTab(m_tab);
}

// --- Stamina.

void NewFriendSystem::SendAllStamina() {
  auto friends = Model()->friends_;
  // Having no friends is asked first, since the next test would also hold for an empty list and
  // say that one has sent to everybody.
  if (!friends.Count()) return Toast(1306);                        // "You have no friends to send to yet"
  if (friends.FindIndex(&CanSendStamina) < 0) return Toast(1308);  // "You sent to everybody today"
  VornCore::HandleGMCmd(Str("sendAllFriendsPower ", theFriends));
}
void NewFriendSystem::ReceiveAllStamina() {
  // Just the lack of friends is caught here. Whether a gift waits is left to the answer, for which
  // OnAllReceived has a text.
  if (!Model()->friends_.Count()) return Toast(1309);  // "There is no stamina to take"
  VornCore::HandleGMCmd(Str("receieveAllPower ", theFriends));
}
void NewFriendSystem::SendStamina(Person person) {
  // The circle comes before the player, as in "sendFriendPower 1 700001".
  VornCore::HandleGMCmd(Str("sendFriendPower ", theFriends, " ", person->friend_db_id_));
}
void NewFriendSystem::ReceiveStamina(Person person) {
  VornCore::HandleGMCmd(Str("receievePower ", theFriends, " ", person->friend_db_id_));
}

void NewFriendSystem::OnSent(std::int32_t result) {
  // These answers arrive also when the screen is closed; then they pass without a toast. The same
  // holds for the three handlers below.
  if (!m_mainUi) return;
  ToastResult(result, {{StaminaGift::Done, 1330},        // "Stamina sent"
                       {StaminaGift::Failed, 1331},      // "The stamina could not be sent"
                       {StaminaGift::SentToday, 1332},   // "You sent to them today already"
                       {StaminaGift::CantSendTo, 1334},  // "You can't send to this player"
                       {StaminaGift::TryLater, 1333}});
}
void NewFriendSystem::OnAllSent(std::int32_t result) {
  if (!m_mainUi) return;
  ToastResult(result, {{StaminaGift::Done, 1324},    // "Stamina sent to your friends"
                       {StaminaGift::Failed, 1322},  // "The stamina could not be sent"
                       {StaminaGift::Nobody, 1323}});
}
void NewFriendSystem::OnReceived(std::int64_t, std::int32_t result) {
  if (!m_mainUi) return;
  // Done has its text here as well, so a success is announced and not just a failure. The player's
  // id that comes along isn't needed.
  ToastResult(result, {{StaminaGift::Done, 1338},     // "Stamina taken"
                       {StaminaGift::Nothing, 1335},  // "There is no stamina to take"
                       {StaminaGift::Enough, 1336},   // "No more can be taken today"
                       {StaminaGift::StaminaIsFull, 1337}});
}
void NewFriendSystem::OnAllReceived(std::int32_t, std::int32_t result) {
  if (!m_mainUi) return;
  ToastResult(result, {{StaminaGift::Done, 1329},     // "All stamina taken"
                       {StaminaGift::Failed, 1325},   // "The stamina could not be taken"
                       {StaminaGift::Nothing, 1326},  // "There is no stamina to take"
                       {StaminaGift::Enough, 1327},   // "No more can be taken today"
                       {StaminaGift::StaminaIsFull, 1328}});
}
