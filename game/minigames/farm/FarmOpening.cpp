/*
 * Takes the reason from the common check and fills in the days still to wait.
 */
#include "game/minigames/farm/FarmOpening.h"

#include "abi/PlayerRecords.h"
#include "game/native/Client.h"
#include "game/native/config/PlayerData.h"
#include "game/native/import/Client.h"
#include "game/ui/pubmethod/Navigation.h"

Text WhyClosed(GameClient::ELimitSystemType place, bool checkSpecialOpen) {
  Text why = PubMethod::CheckSysOpenWithWarningString(place, checkSpecialOpen, true);
  auto row = GameClient::getLimitSystemData(place);
  if (why.IsEmpty() || !row) return why;
  // A limit of 7 on a server open for 5 days puts 2 in place of {0}; at 0 or less the reason is
  // returned unchanged.
  int days = row->limit_open_server_days_ -
             ClientImport::getServerOpenDays(GameClient::game_client_->local_client_id_);
  return days > 0 ? why.Replace("{0}", Str(days).View()) : why;
}
