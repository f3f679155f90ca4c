/*
 * Makes the cells of the window for pictures and frames, and holds the helpers that draw a
 * portrait, a frame and a VIP level. The cells load their template under a parent and fill it from
 * a row of data; binding clicks is left to the window. Both kinds of frame cell share one
 * constructor, then add their own way of showing a lock.
 */
#include "game/tools/HeadIconUI.h"

#include "abi/PlayerRecords.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/Toggle.h"
#include "game/core/VornCore.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/Say.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Templates.h"

void ShowPortrait(const Ref<TextureWidget>& texture, Text path) {
  if (!texture) return;
  // Runs when the material has been loaded. It holds its own reference to the widget, as
  // ShowPortrait may have returned by then.
  auto show = [texture](Ref<Shared> material, Values) {
    texture->SetMainTexture(nullptr);
    texture->SetMaterial(Cast<Material>(material));
  };
  VornCore::GetInstance()->GetResourceMgr()->AnsycGetResourceByPath(path, AssetType::AT_Material,
                                                                    {texture.Get(), show});
}

void ShowHeadBox(const Ref<GameObject>& root, int headId) {
  PubMethod::ShowPlayerHeadBox(headId, root->FindComponent<Sprite>("Sprite_HeadBox"),
                               root->FindComponent<Sprite>("Sprite_LevelBox"),
                               root->FindComponent<Sprite>("Sprite_VipBox"));
}

void ShowVipLevel(const Ref<GameObject>& root, int level) {
  // There are two sprites for digits, so a level outside 0 to 99 changes nothing.
  if (level < 0 || level > 99) return;
  auto first = root->FindComponent<Sprite>("Sprite_Vip1"),
       second = root->FindComponent<Sprite>("Sprite_Vip2");
  // Level 12 shows "vip_1" and "vip_2". Level 7 shows "vip_7" in the first sprite and hides the
  // second.
  bool hasTwo = level > 9;
  first->SetSpriteName(Str("vip_", hasTwo ? level / 10 : level));
  if (hasTwo) second->SetSpriteName(Str("vip_", level % 10));
  second->Owner()->SetActive(hasTwo);
}

HeadIconUI::HeadIconUI(Ref<GameObject> parent, const Ref<HeadIconData>& row)
    : root(PubMethod::GetInstanceGObyPath("SettingDialog/HeadIcon", parent)),
      Texture_Icon(root->FindComponent<TextureWidget>("Texture_Icon")) {
  ShowPortrait(Texture_Icon, row->icon);
}

HeadBoxUI::HeadBoxUI(const char* tree, Ref<GameObject> parent, const Ref<PlayerHeadBoxData>& frame)
    : id(frame->id),
      root(PubMethod::GetInstanceGObyPath(tree, parent)),
      toggle(root->Get<Toggle>()),
      selectedBox(root->Find("selectedBox")) {
  root->Get<Sprite>()->SetSpriteName(frame->headBoxName);
}

HeadBoxUI::HeadBoxUI(Ref<GameObject> parent, const Ref<PlayerHeadBoxData>& frame)
    : HeadBoxUI("SettingDialog/HeadBox", parent, frame) {
  Widgets::SetText(root, "DescLabel", frame->desc);
  // The player's VIP level must reach the frame's. Returning early leaves desc empty, and the
  // window takes an empty desc to mean that the frame may be chosen.
  bool isOpen = GameClient::game_client_->player_->player_vip_level_ >= frame->needVipLv;
  toggle->SetEnabled(isOpen);
  if (isOpen) return;
  desc = Lang(2520, {frame->needVipLv});  // "From VIP level {0} on"
  selectedBox->SetActive(false);
}

LimitHeadBoxUI::LimitHeadBoxUI(Ref<GameObject> parent, const Ref<PlayerHeadBoxData>& frame, bool owned)
    : HeadBoxUI("SettingDialog/LimitHeadBox", parent, frame) {
  auto grade = root->FindComponent<Sprite>("Sprite_grade");
  grade->SetSpriteName(frame->vipBoxName);
  // The frame's id goes in multiplied by 100, so frame 3 is passed as 300.
  PubMethod::SetPlayerHeadBoxAtlas(frame->id * 100, root->Get<Sprite>(), grade);
  // The lock is only a sign here: the toggle stays enabled, so that the frame can still be looked
  // at.
  root->Find("Sprite_lock")->SetActive(!owned);
}
