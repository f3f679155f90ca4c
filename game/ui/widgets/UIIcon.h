// UIIcon: a row of the friends list.
#pragma once

#include "abi/SocialRecords.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"

class UIIcon : public Component {
 public:
  Ref<Label> lb_name, lb_lastLogin, lb_lv;
  Ref<TextureWidget> spt_icon;
  List<Ref<Sprite>> spt_vipValue;  // one for each digit
  Ref<Sprite> spt_bg, spt_vipBg, spt_lvBg;

  void SetIcon(Ref<GameClient::SPlayerFriendInfo> friendInfo);
  static Text GetLastLoginTimeString(std::int64_t time);  // how many days ago a moment since 1970 was
};
