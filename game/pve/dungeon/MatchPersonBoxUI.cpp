/*
 * Shows one player in a box, either with head, name and levels or, while he is unknown, with a
 * head alone.
 */
#include "game/pve/dungeon/MatchPersonBoxUI.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/social/players/SetVipLevel.h"
#include "game/ui/Widgets.h"

void MatchPersonBoxUI::SetHead(const Ref<Material>& head) {
  auto icon = m_boxGO->FindComponent<TextureWidget>("Sprite_HeadIcon");
  // A texture set earlier is dropped, so that the picture comes from the material.
  icon->SetMainTexture(nullptr);
  icon->SetMaterial(head);
}

void MatchPersonBoxUI::SetData(Ref<MatchPersonBoxData> data) {
  m_boxGO->SetActive(true);
  m_boxGO->Find("Box")->SetActive(true);
  SetHead(data->Head);
  Widgets::SetName(m_boxGO, "Label_UserName", data->Name);
  Widgets::SetText(m_boxGO, "Label_UserLevel", Str(data->Level));
  SetVipLevel::Execute(data->Vip, {m_boxGO->FindComponent<Sprite>("Sprite_VipLevel1"),
                                   m_boxGO->FindComponent<Sprite>("Sprite_VipLevel2")});
}

void MatchPersonBoxUI::SetRandHead(Ref<Material> head) {
  m_boxGO->SetActive(true);
  // Hides the details of a player shown before; SetData turns them on again.
  m_boxGO->Find("Box")->SetActive(false);
  SetHead(head);
}
