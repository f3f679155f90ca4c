#include "clientdll/activities/common/Forgotten.h"

#include "clientdll/activities/common/Calendar.h"
#include "clientdll/items/bag/Drops.h"
#include "clientdll/social/mail/Mail.h"

void SendForgotten(Game& game, const Text& where, const List<Ref<GameClient::PlayerReward>>& rewards) {
  if (!rewards.Count()) return;
  SendMail(game, "運営", Str(where, "の褒美"), Str("「", where, "」で受け取り忘れた褒美をお届けします。"),
           Gathered(rewards));
}
void SendForgotten(Game& game, GameClient::ActivityType activity,
                   const List<Ref<GameClient::PlayerReward>>& rewards) {
  SendForgotten(game, NameOf(activity), rewards);
}
