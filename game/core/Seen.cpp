/*
 * Stores one value for each subject under a key made of account, server and subject. Note writes
 * it and Has compares with it, both by way of KeyOf, so a change to Account or KeyOf makes
 * everything noted so far look new.
 */
#include "game/core/Seen.h"

#include "engine/base/DateTime.h"
#include "engine/device/Settings.h"
#include "game/core/Changes.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"

Text Seen::Account() {
  auto gate = VornCore::GetInstance()->GetDataMgr()->cur_gate_;
  return Str(GameClient::game_client_->account_name_, gate ? gate->server_id_ : 0);
}

static Text KeyOf(const Text& what) {
  return Str(Seen::Account(), " seen ", what);
}

bool Seen::Has(const Text& what, const Text& which) {
  Text key = KeyOf(what);
  return Settings::Has(key) && Settings::GetText(key) == which;
}

bool Seen::Note(const Text& what, const Text& which) {
  // Noting run A and then run B is news both times. B overwrites A, so A would be news again.
  if (Has(what, which)) return false;
  Settings::SetText(KeyOf(what), which);
  if (!Changes::AreBeingShown()) Changes::Tell();
  return true;
}

static constexpr const char* day = "yyyy-MM-dd";
Text Seen::Today() {
  return GameClient::server_time().ToText(day);
}
Text Seen::DayOf(std::int64_t time) {
  return GameClient::getDateTime(static_cast<double>(time)).ToText(day);
}
