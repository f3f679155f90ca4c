/*
 * Holds the windows for finding players and for confirming a friend request. They do no searching
 * or adding themselves: the search window passes the typed name to OnSearch, is given the people
 * found through Show, and passes the chosen ones to OnAdd or OnAddAll. The message box calls what
 * it was given when the player agrees.
 */
#include "game/social/friends/FriendDialogs.h"

#include "engine/ui/TextInput.h"
#include "game/core/VornCore.h"
#include "game/resources/GameResourceMgr.h"
#include "game/social/friends/PlayerListItem.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

using namespace VNCommonFunc;

SearchedPlayerItem::SearchedPlayerItem(Ref<GameObject> row) : m_row(row) {
  // m_player is read at the touch, so a row that has been filled again adds the person it shows
  // now.
  AddBtnMsg(m_row, "RequestAddFriendButton", {this, [this] { OnAdd(m_player); }});
}

void SearchedPlayerItem::Show(Ref<GameClient::SPlayerFriendInfo> person) {
  m_player = person->friend_db_id_;
  ShowPerson(m_row, *person);
}

SearchFriendUi::SearchFriendUi() : UIBase("NewFriendSystem/SearchFriendUI") {
  auto resources = VornCore::GetInstance()->GetResourceMgr();
  m_people = {m_root->Find("PeopleList"),
              resources->GetResourceByPath<GameObject>("NewFriendSystem/SearchedPlayerItem")};
  m_input = GetComponentByName<TextInput>(m_root, "InputField");
  // Submitting the field and pressing the button take the same path.
  m_input->submits = {this, &SearchFriendUi::Search};
  AddBtnMsg(m_root, "SearchButton", {this, [this] { Search(); }});
  AddBtnMsg(m_root, "AnotherSearchButton", {this, [this] { OnAnother(); }});
  // Hands over the whole list of the last Show.
  AddBtnMsg(m_root, "BtnApplyAll", {this, [this] { OnAddAll(m_searchedPlayers); }});
  AddBtnMsg(m_root, "CloseButton", {this, [this] { Destroy(); }});
}

void SearchFriendUi::Search() {
  // Taken before the field is emptied, or OnSearch would get "".
  Text name = m_input->GetValue();
  m_input->SetValue("");
  OnSearch(name);
}

void SearchFriendUi::Show(const List<Ref<GameClient::SPlayerFriendInfo>>& people) {
  m_searchedPlayers = people;
  m_people.Update(people, [this](SearchedPlayerItem& row, const Ref<GameClient::SPlayerFriendInfo>& person) {
    row.Show(person);
    // Rows get the window's callback only here, so OnAdd must be set before Show; a later change
    // reaches them with the next Show.
    row.OnAdd = OnAdd;
  });
}

AddFriendMessageBox::AddFriendMessageBox(const Ref<GameClient::SPlayerFriendInfo>& person, bool hasApplied,
                                         Callback<> confirm)
    : UIBase("NewFriendSystem/AddFriendMessageBox") {
  // "Be this player's friend?", "Ask this player to be your friend?"
  Widgets::SetText(m_root, "Label1", Lang(hasApplied ? 10833 : 1288));
  // hasApplied means that the other one has asked already, so the button accepts; otherwise it
  // sends a request.
  Widgets::SetText(m_root, "Label2", Lang(hasApplied ? 10834 : 1289));  // "Be friends", "Send"
  ShowPerson(m_root, *person);
  // confirm is captured by value, as the constructor's argument is gone when the button is
  // pressed. It runs while the box still exists; the other button closes the box without telling
  // the caller.
  AddBtnMsg(m_root, "YesButton", {this, [this, confirm] {
                                    confirm();
                                    Destroy();
                                  }});
  AddBtnMsg(m_root, "NoButton", {this, [this] { Destroy(); }});
}
