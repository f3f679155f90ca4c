/*
 * Fills a cell with an outfit's name, its state and a live model. The constructor gives the cell a
 * layer, a camera that draws just that layer, and a picture that the camera renders into and the
 * cell displays. Show can be called again and again: it clears what the last call left, sets the
 * texts and the click, and has ShowModel place the new figure before the camera.
 */
#include "game/appearance/outfits/FashionStatuInfoItem.h"

#include "abi/AppearanceRecords.h"
#include "abi/HeroRecords.h"
#include "engine/draw/Picture.h"
#include "engine/motion/Clip.h"
#include "engine/stage/Camera.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextureWidget.h"
#include "game/appearance/outfits/FashionSys.h"
#include "game/native/config/HeroData.h"
#include "game/scene/figures/CharacterAnimPlayer.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Paintings.h"

using Widgets::SetText;

FashionStatuInfoItem::FashionStatuInfoItem(Ref<GameObject> cell, int number) : UIBase(cell) {
  constexpr int firstLayer = 26, width = 220, height = 300;
  // Cell 0 gets layer 26, cell 1 layer 27, and the mask holds that one bit, so that no camera
  // draws a neighbour's model. As the mask is a 32-bit shift, number must stay within 0 to 5.
  m_layer = firstLayer + number;
  auto camera = m_root->FindComponent<Camera>("ModleCamera");
  camera->mask = 1 << m_layer;
  camera->SetTargetTexture(New<Picture>(width, height));
  m_root->FindComponent<TextureWidget>("RenderTexture")->SetMainTexture(camera->GetTargetTexture());
}

void FashionStatuInfoItem::Destroy() {
  // The player is released before the base class destroys the cell, and the emptied member makes a
  // second call skip it.
  if (auto player = std::exchange(m_player, nullptr)) player->UnInstantiate();
  UIBase::Destroy();
}

void FashionStatuInfoItem::Show(const Ref<GameClient::SGeneralFashionData>& fashion) {
  constexpr int missing = 3726, owned = 3727, notOwned = 10207;
  constexpr Color yellow{1, 0.92156863f, 0.015686275f, 1}, green{0, 1, 0, 1};
  // The former model and click go first. A cell without an outfit returns further down before a
  // new click is added, so it must not keep the old one.
  if (auto player = std::exchange(m_player, nullptr)) player->UnInstantiate();
  VNCommonFunc::DelBtnMsg(m_root);
  bool isOwned = fashion && FashionSys::IsOwned(fashion->fashion_id_);
  Widgets::Show(m_root, "spt_unLock", !fashion);
  Widgets::Show(m_root, "RenderTexture", static_cast<bool>(fashion));
  // A hero without a state yields -1 here, which matches no outfit's id.
  Widgets::Show(m_root, "spt_Statu",
                fashion && FashionSys::GetWearFashionID(fashion->card_id_) == fashion->fashion_id_);
  SetText(m_root, "Lb_Name", fashion ? fashion->name_str_ : Lang(missing));
  SetText(m_root, "Lb_Statu", Lang(!fashion ? missing : isOwned ? owned : notOwned));
  // Green is for owned outfits; both "no such outfit" and "not owned" are yellow, as isOwned is
  // false for either.
  m_root->FindComponent<Label>("Lb_Statu")->SetColor(isOwned ? green : yellow);
  if (!fashion) return;
  int id = fashion->fashion_id_;
  VNCommonFunc::AddBtnMsg(m_root, {this, [=] { FashionSys::GetInstance()->SetCurFashionId(id); }});
  ShowModel(*fashion);
}

void FashionStatuInfoItem::ShowModel(const GameClient::SGeneralFashionData& fashion) {
  constexpr float size = 120;
  constexpr Vec3 place{0, -135, 2587};
  auto looksLike = GameClient::getCardData(fashion.link_card_id_);
  // Without a hero to take the model from, the cell keeps its texts and stays without a figure.
  if (!looksLike) return;
  auto clips = List<Ref<Clip>>::New();
  if (auto idle = PubMethod::GetSystemCommonAnimClip(looksLike->cardRes_, "_Panel_Idle")) clips.Add(idle);
  // Stored before the avatar is tested, so that the next Show or Destroy releases the player even
  // if it has no model.
  m_player = CharacterAnimPlayer::OfHero(PubMethod::GetRealModelRes(looksLike->cardRes_), clips);
  auto model = m_player->GetAvatar();
  if (!model) return;
  PubMethod::ShowAsCard(model);
  m_player->SetAvatarPos(place, {0, 180, 0}, m_root->Find("ModleCamera"));
  model->SetLocalScale({size, size, size});
  // The whole tree is moved to the cell's layer; parts left on another one would not be drawn by
  // its camera.
  model->SetLayerTree(m_layer);
  if (clips.Count()) m_player->Play(clips[0]);
}
