// A player in a list: a friend, somebody one talked to, or somebody found. Parts that a tree lacks are left
// out.
#pragma once

#include "abi/SocialRecords.h"
#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

class PlayerListItem : public Shared {
 public:
  using Person = Ref<GameClient::SPlayerFriendInfo>;

  explicit PlayerListItem(Ref<GameObject> row);
  void Show(const Person& person, bool isFriend, bool isChosen, bool hasUnread);

  Callback<Person> OnChoose, OnDetail, OnSendStamina, OnReceiveStamina;

 private:
  void SetToggled(bool on);
  void ShowGifts(bool isFriend);

  Ref<GameObject> m_row;
  Person m_person;  // none while the row is filled, so that its toggle reports nothing
};

// Head, name, level and VIP level.
void ShowPerson(const Ref<GameObject>& row, const GameClient::SPlayerFriendInfo& person);
