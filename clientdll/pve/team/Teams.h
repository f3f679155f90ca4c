// The player's team.
#pragma once

#include "abi/SocialRecords.h"
#include "clientdll/Game.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/pve/team/Teams.inc"

constexpr int ownTeam = 1, opponentsTeam = 2;  // the numbers of both in a dungeon
constexpr double secondsOfTeamStep = 2;        // in which one of the others does something

bool IsInTeam(Game& game);
bool Leads(Game& game);
std::int64_t OwnId(Game& game);
void TellTeam(Game& game, std::int64_t member = 0, bool joined = true);  // whose coming or going it is about
Ref<GameClient::KTeamPartner_Pack> DescribeMember(Game& game, std::int64_t id, int team);
std::vector<Ref<GameClient::KTeamPartner_Pack>> DescribeMembers(Game& game);
List<std::int64_t> FindOpponents(Game& game);  // a whole team, of those who are around

// One of the other teams looks for somebody; nothing while the player can't join.
void CallToTeam(Game& game);

// Who asks about teams and dungeons doesn't say in which game: the one that was told of them last.
int GameWithTeams();
void SetGameWithTeams(Game& game);
