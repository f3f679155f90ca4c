/*
 * Keeps the mails in one map keyed by sid and hands out the stored objects themselves:
 * modMailState changes a mail in place, so whoever holds it sees the new state.
 */
#include "game/native/model/MailBag.h"

bool MailBag::addNewMail(Ref<GameMail> new_mail) {
  if (game_mails_.Contains(new_mail->mail_sid_)) return false;
  game_mails_.Add(new_mail->mail_sid_, new_mail);
  return true;
}

bool MailBag::modMailState(std::int64_t mail_sid, std::uint8_t state) {
  auto mail = getGameMail(mail_sid);
  if (mail) mail->state_ = state;
  return static_cast<bool>(mail);
}

bool MailBag::delMail(std::int64_t mail_sid) {
  return game_mails_.Remove(mail_sid);
}
Ref<GameMail> MailBag::getGameMail(std::int64_t mail_sid) const {
  return game_mails_.Find(mail_sid);
}
