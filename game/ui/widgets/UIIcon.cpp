/*
 * Fills a row from a friend's record. SetIcon first writes what the record itself holds, then puts
 * a nickname over the name if NewFriendSystem knows the same person.
 */
#include "game/ui/widgets/UIIcon.h"

#include "engine/draw/TextLayout.h"
#include "game/core/SubSysMgr.h"
#include "game/core/VornCore.h"
#include "game/social/friends/NewFriendSystem.h"
#include "game/social/players/SetVipLevel.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Heads.h"

COMPONENT(UIIcon)
    .Field("lb_name", &UIIcon::lb_name)
    .Field("lb_lastLogin", &UIIcon::lb_lastLogin)
    .Field("lb_lv", &UIIcon::lb_lv)
    .Field("spt_icon", &UIIcon::spt_icon)
    .Field("spt_vipValue", &UIIcon::spt_vipValue)
    .Field("spt_bg", &UIIcon::spt_bg)
    .Field("spt_vipBg", &UIIcon::spt_vipBg)
    .Field("spt_lvBg", &UIIcon::spt_lvBg);

void UIIcon::SetIcon(Ref<GameClient::SPlayerFriendInfo> friendInfo) {
  if (!friendInfo) return;
  constexpr Color online = {90 / 255.f, 1, 125 / 255.f, 1},
                  offline = {130 / 255.f, 160 / 255.f, 180 / 255.f, 1};
  int head = friendInfo->headIcon_id_;
  PubMethod::ShowPlayerHeadBox(head, spt_bg, spt_lvBg, spt_vipBg);

  lb_name->SetText(TextLayout::Literal(friendInfo->name_));
  lb_lv->SetText(Str(friendInfo->level_));
  // The head is drawn by its material, so a texture left from an earlier friend is taken off
  // first.
  spt_icon->SetMainTexture(nullptr);
  spt_icon->SetMaterial(PubMethod::GetPlayerIconMaterialByName(PubMethod::GetPlayerTextureIconById(head)));
  lb_lastLogin->SetText(GetLastLoginTimeString(friendInfo->last_time_));
  lb_lastLogin->SetColor(friendInfo->online_ == 1 ? online : offline);
  if (spt_vipValue) SetVipLevel::Execute(friendInfo->vip_level_, spt_vipValue);

  // Friends on the platform go by their names there.
  auto systems = VornCore::GetInstance()->GetSubSysMgr();
  // Without the system the name from the record simply stays.
  auto friends = systems ? systems->GetSubSys<NewFriendSystem>() : nullptr;
  // For such friends name_ holds the openId, so that is what gets compared.
  auto person = friends
                    ? friends->LumoFriends.Find([&](auto& one) { return one->openId == friendInfo->name_; })
                    : nullptr;
  if (person) lb_name->SetText(person->nickName);
}

Text UIIcon::GetLastLoginTimeString(std::int64_t time) {
  constexpr int daysAgo = 131, today = 132;
  // The difference of two moments counts, not of two dates. Zero, or less when the time lies ahead
  // of the server's clock, shows as today.
  int days = (GameClient::server_time() - GameClient::getDateTime(static_cast<double>(time))).Days();
  return days > 0 ? Str(days, Lang(daysAgo)) : Lang(today);
}
