// The player's friends. They send stamina, and answer whoever asks them.
#pragma once

#include "abi/RecordNames.h"
#include "clientdll/social/players/People.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/social/friends/Friends.inc"

Ref<GameClient::SPlayerFriendInfo> Describe(Game& game, const Person& person);  // as lists of friends show it
List<Ref<Person>> FriendsOf(Game& game);
bool AreFriends(Game& game, const Person& person);
void Remember(Game& game, const Person& person);     // as somebody the player wrote to
void MakeFriends(Game& game, const Person& person);  // unless the list is full
