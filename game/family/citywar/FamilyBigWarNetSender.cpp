/*
 * Turns each request of the city war into one line of text, a verb followed by its arguments, and
 * gives it to VornCore. Plain requests go through Send, lists of cards through Joined, and the
 * teams of several towns through TeamLine. Nothing here waits for an answer or keeps any state. A
 * replay is the exception in its way: its id is checked first and the line goes to WatchBattle.
 */
#include "game/family/citywar/FamilyBigWarNetSender.h"

#include <algorithm>

#include "abi/CityWarRecords.h"
#include "game/battle/flow/EnterBattle.h"
#include "game/core/VornCore.h"

namespace {

constexpr int places = 6;  // of a team
// Shared by FamwarSetTeam and FamwarUnsetTeam, which differ only in what follows the town.
constexpr const char* setTeam = "FamwarSetTeam";

// Puts a space before each argument, so Send("famwarInspire", 12, 1, 50) gives "famwarInspire 12 1
// 50", and a verb without arguments stays as it is.
template <class... Words>
void Send(const char* verb, const Words&... words) {
  VornCore::HandleGMCmd(Str(verb, Str(" ", words)...));
}

// Each card brings its own leading space, so the result can be set right behind a number: cards 5
// and 7 give " 5 7", an empty list gives nothing.
Text Joined(const List<int>& cards) {
  Text line = "";
  for (int card : cards) line = Str(line, " ", card);
  return line;
}

}  // namespace

void FamilyBigWarNetSender::FamwarReqStage() {
  Send("famwarReqStage");
}
void FamilyBigWarNetSender::FamwarAllSimple() {
  Send("famwarAllSimple");
}
void FamilyBigWarNetSender::FamwarMyCity() {
  Send("famwarMyCity");
}
void FamilyBigWarNetSender::FamwarCityInfo(int townID) {
  Send("famwarCityInfo", townID);
}
void FamilyBigWarNetSender::FamwarDeclareWar(int townID) {
  Send("famwarDeclareWar", townID);
}
void FamilyBigWarNetSender::FamwarMyUsedTeam(int townID) {
  Send("famwarMyUsedTeam", townID);
}
void FamilyBigWarNetSender::FamwarSetTeam(int townID, const Teams& cardDic) {
  VornCore::HandleGMCmd(TeamLine(setTeam, townID, cardDic));
}
// The places follow the town directly, parted by spaces, not in the form with semicolons that
// TeamLine writes.
void FamilyBigWarNetSender::FamwarUnsetTeam(int townID) {
  VornCore::HandleGMCmd(Str(setTeam, " ", townID, Joined(List<int>::New(places))));
}
void FamilyBigWarNetSender::FamwarOtherTeam(int townID, std::int64_t playerID) {
  Send("famwarOtherTeam", townID, playerID);
}
void FamilyBigWarNetSender::FamwarInspireInfo(int townID) {
  Send("famwarInspireInfo", townID);
}
void FamilyBigWarNetSender::FamwarInspire(int townID, int idx, int diamond) {
  Send("famwarInspire", townID, idx, diamond);
}
void FamilyBigWarNetSender::FamwarBattle(int townID) {
  Send("famwarBattle", townID);
}
void FamilyBigWarNetSender::FamwarCityBattleSimpleInfo() {
  Send("famwarCityBattleSimpleInfo");
}
void FamilyBigWarNetSender::FamwarFamilyPlayerList() {
  Send("famwarFamilyPlayerList");
}
void FamilyBigWarNetSender::FamwarSetChairman(int townID, std::int64_t playerID) {
  Send("famwarSetChairman", townID, playerID);
}
void FamilyBigWarNetSender::FamwarRewardInfo(int townID) {
  Send("famwarRewardInfo", townID);
}
void FamilyBigWarNetSender::FamwarGetReward(int townID) {
  Send("famwarGetReward", townID);
}
// The id is text from outside and ends up in a command line, where a space would begin another
// argument. It is checked before anything is sent, and false tells the caller that no replay was
// started.
bool FamilyBigWarNetSender::FamwarBattleReplay(const Text& recordID) {
  constexpr int ofCityWar = 4;
  if (!IsOneWord(recordID)) return false;
  WatchBattle(Str("requestBattleReplay ", ofCityWar, " ", recordID));
  return true;
}
void FamilyBigWarNetSender::FamwarAllMyUsedTeam() {
  Send("famwarAllMyUsedTeam");
}
// The count stands before the cards because their number varies: town 12, count 3 and cards 5 and
// 7 give "famwarMeetReq 12 3 5 7". Without a list nothing is sent.
void FamilyBigWarNetSender::FamwarMeetReq(int townID, const List<int>& cardIDs, int count) {
  if (cardIDs) VornCore::HandleGMCmd(Str("famwarMeetReq ", townID, " ", count, Joined(cardIDs)));
}
void FamilyBigWarNetSender::FamwarMeetProb(int townID, const List<int>& cardIDs) {
  if (cardIDs) VornCore::HandleGMCmd(Str("famwarMeetProb ", townID, Joined(cardIDs)));
}
void FamilyBigWarNetSender::FamwarSettleTopList(int townQuality) {
  Send("famwarSettleTopList", townQuality);
}

bool FamilyBigWarNetSender::IsOneWord(const Text& recordID) {
  // The cast matters where char is signed: bytes above 127 would be negative there and fail the
  // comparison. As it is they pass, while spaces, control characters and 127 don't.
  auto belongs = [](char c) { return static_cast<unsigned char>(c) > ' ' && c != 127; };
  return !recordID.IsEmpty() && std::ranges::all_of(recordID.View(), belongs);
}

// One line tells the teams of all towns: "FamwarSetTeam 12 12;305;0;0;0;0;0 15;0;0;0;0;0;0".
Text FamilyBigWarNetSender::TeamLine(const char* verb, int townID, const Teams& cardDic) {
  // This town belongs to the request as a whole and comes in addition to the towns of the map, so
  // its number can appear twice in the line.
  Text line = Str(verb, " ", townID);
  for (auto [town, team] : cardDic) {
    line = Str(line, " ", town);
    // The town is already written by now, so one without a list of cards still appears, as its
    // bare number.
    if (!team->CityCards) continue;
    for (int card : team->CityCards) line = Str(line, ";", card);
  }
  return line;
}
