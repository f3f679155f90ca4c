#include "clientdll/activities/common/Forgotten.h"

#include "clientdll/activities/common/Calendar.h"
#include "clientdll/items/bag/Drops.h"
#include "clientdll/social/mail/Mail.h"

void SendForgotten(Game& game, GameClient::ActivityType activity,
                   const List<Ref<GameClient::PlayerReward>>& rewards) {
  if (!rewards.Count()) return;
  Text name = NameOf(activity);
  SendMail(game, "運営", Str(name, "の褒美"),
           Str("「", name, "」が終わったので、受け取り忘れの褒美をお届けします。"), Gathered(rewards));
}
