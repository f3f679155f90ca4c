// The player's mails by their sid.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/DateTime.h"
#include "engine/base/Map.h"

struct GameMail : Shared {
  std::int64_t mail_sid_ = 0;
  Text sender_, theme_, content_head_, content_, content_end_;
  std::uint8_t state_ = 0;
  DateTime time_;  // of a clock at UTC+8, wherever the player is
  List<Ref<GameClient::PlayerReward>> accessory_ = List<Ref<GameClient::PlayerReward>>::New();
};

// Those that change a mail answer whether it is there.
class MailBag : public Shared {
 public:
  bool addNewMail(Ref<GameMail> new_mail);  // false when there is one of that sid, which stays
  bool modMailState(std::int64_t mail_sid, std::uint8_t state);
  bool delMail(std::int64_t mail_sid);
  Ref<GameMail> getGameMail(std::int64_t mail_sid) const;

  Map<std::int64_t, Ref<GameMail>> game_mails_ = Map<std::int64_t, Ref<GameMail>>::New();
};
