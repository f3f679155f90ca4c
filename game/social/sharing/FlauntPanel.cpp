/*
 * Fills a page that already exists under m_root and switches it between two boxes, one for before
 * sharing and one for after. The constructor binds the buttons and leaves the page hidden until
 * Show opens it. The share buttons only change which box is visible, and closing hides the page
 * without destroying it, so Show has to reset what an earlier opening left.
 */
#include "game/social/sharing/FlauntPanel.h"

#include "abi/PlayerRecords.h"
#include "engine/base/Numbers.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/widgets/UISpriteLabel.h"

using namespace VNCommonFunc;

FlauntPanel::FlauntPanel(Ref<GameObject> root) : m_root(root) {
  ChangeBtnMsg(m_root->Find("Btn_Close"), {this, [this] { m_root->SetActive(false); }});
  for (const char* share : {"Btn_Friend", "Btn_Space"}) {
    ChangeBtnMsg(m_root->Find(share), {this, [this] { ShowFlaunt(true); }});
  }
  m_root->SetActive(false);
}

void FlauntPanel::Show(int fightValue) {
  constexpr int backgrounds = 4;
  m_root->SetActive(true);
  // Without a player the head stays 0 and the labels keep the text they had; the portrait is then
  // looked up for 0.
  int head = 0;
  if (auto player = GameClient::game_client_->player_) {
    head = player->headIcon_id_;
    Widgets::SetName(m_root, "NameLabel", player->playerName_);
    GetComponentByName<UISpriteLabel>(m_root, "FightLabel")->SetText(Str(fightValue));
    auto gate = VornCore::GetInstance()->GetDataMgr()->cur_gate_;
    if (gate) Widgets::SetText(m_root, "ServerLabel", gate->server_name_);
  }
  GetComponentByName<TextureWidget>(m_root, "Texture_LeadIcon")
      ->SetMaterial(PubMethod::GetPlayerIconMaterialById(head));
  // Goes back to the box with the buttons, in case the page was closed after sharing.
  ShowFlaunt(false);
  GetComponentByName<Sprite>(m_root, "Btn_Friend")->SetSpriteName("xuanyao_button_3");
  GetComponentByName<Sprite>(m_root, "Btn_Space")->SetSpriteName("xuanyao_button_4");
  // A draw of 3 loads "ShareDialog/XuanYao_TouXiang_3". If no picture comes back, the background
  // stays as it was.
  auto background = VornCore::GetInstance()->GetResourceMgr()->GetResourceByPath<Picture>(
      Str("ShareDialog/XuanYao_TouXiang_", RandomIntIncl(1, backgrounds)));
  if (background) GetComponentByName<TextureWidget>(m_root, "Texture_Bg")->SetMainTexture(background);
}

void FlauntPanel::ShowFlaunt(bool isShared) {
  m_root->Find("ShareBtnBox")->SetActive(!isShared);
  m_root->Find("ShareShowBox")->SetActive(isShared);
}
