/*
 * Turns the requests of the war across servers into text commands and hands them to VornCore. Most
 * go through Send, which puts the common prefix before the request; teams and replays build their
 * lines differently. The answers do not come back here but through the message handler.
 */
#include "game/family/citywar/crossserver/FamCrossBigWarNetSender.h"

#include "game/battle/flow/EnterBattle.h"
#include "game/core/VornCore.h"

template <class... Words>
static void Send(const char* request, const Words&... words) {
  // The request is glued to the prefix and each word gets a blank before it: Send("CityInfo", 7)
  // gives "famCrossWarCityInfo 7".
  VornCore::HandleGMCmd(Str("famCrossWar", request, Str(" ", words)...));
}

void FamCrossBigWarNetSender::FamwarReqStage() {
  Send("ReqStage");
}
void FamCrossBigWarNetSender::FamwarAllSimple() {
  Send("AllSimple");
}
void FamCrossBigWarNetSender::FamwarMyCity() {
  Send("MyCity");
}
void FamCrossBigWarNetSender::FamwarCityInfo(int townID) {
  Send("CityInfo", townID);
}
void FamCrossBigWarNetSender::FamwarDeclareWar(int townID) {
  Send("DeclareWar", townID);
}
void FamCrossBigWarNetSender::FamwarMyUsedTeam(int townID) {
  Send("MyUsedTeam", townID);
}
void FamCrossBigWarNetSender::FamwarSetTeam(int townID, const Teams& cardDic) {
  VornCore::HandleGMCmd(TeamLine("famCrossWarSetTeam", townID, cardDic));
}
void FamCrossBigWarNetSender::FamwarUnsetTeam(int townID) {
  // Taking a team back is the same command as setting one, with six zeros in place of the cards.
  Send("SetTeam", townID, 0, 0, 0, 0, 0, 0);
}
void FamCrossBigWarNetSender::FamwarOtherTeam(int townID, std::int64_t playerID) {
  Send("OtherTeam", townID, playerID);
}
void FamCrossBigWarNetSender::FamwarInspireInfo(int townID) {
  Send("InspireInfo", townID);
}
void FamCrossBigWarNetSender::FamwarInspire(int townID, int idx, int diamond) {
  Send("Inspire", townID, idx, diamond);
}
void FamCrossBigWarNetSender::FamwarBattle(int townID) {
  Send("Battle", townID);
}
void FamCrossBigWarNetSender::FamwarCityBattleSimpleInfo() {
  Send("CityBattleSimpleInfo");
}
void FamCrossBigWarNetSender::FamwarAllMyUsedTeam() {
  Send("AllMyUsedTeam");
}
bool FamCrossBigWarNetSender::FamwarBattleReplay(const Text& recordID) {
  constexpr int ofCrossWar = 6;
  // The id becomes one word of a line split by blanks. An empty id or one with a blank would shift
  // the words after it, so nothing is sent and the caller gets false.
  if (!IsOneWord(recordID)) return false;
  WatchBattle(Str("requestBattleReplay ", ofCrossWar, " ", recordID, " 1"));
  return true;
}
