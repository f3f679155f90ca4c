// The friends' small windows: players to find, and whether one really wants to ask somebody.
#pragma once

#include "abi/SocialRecords.h"
#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"

class TextInput;

class SearchedPlayerItem : public Shared {
 public:
  explicit SearchedPlayerItem(Ref<GameObject> row);
  void Show(Ref<GameClient::SPlayerFriendInfo> person);

  Callback<std::int64_t> OnAdd;

 private:
  Ref<GameObject> m_row;
  std::int64_t m_player = 0;
};

class SearchFriendUi : public UIBase {
 public:
  SearchFriendUi();
  void Show(const List<Ref<GameClient::SPlayerFriendInfo>>& people);
  void ToStart() { m_people.ToStart(); }

  Callback<> OnAnother;
  Callback<Text> OnSearch;
  Callback<std::int64_t> OnAdd;
  Callback<List<Ref<GameClient::SPlayerFriendInfo>>> OnAddAll;

 private:
  void Search();

  CellPool<SearchedPlayerItem> m_people;
  List<Ref<GameClient::SPlayerFriendInfo>> m_searchedPlayers;
  Ref<TextInput> m_input;
};

class AddFriendMessageBox : public UIBase {
 public:
  // Whoever has applied himself only waits for the answer.
  AddFriendMessageBox(const Ref<GameClient::SPlayerFriendInfo>& person, bool hasApplied, Callback<> confirm);
};
