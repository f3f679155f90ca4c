/*
 * Puts a copy of the player's figure before its own camera, whose target texture is the picture
 * that the pages display. Trying on clothes, wings or colours changes only this model, and
 * ResetPlayerFashion dresses it again in what is really worn. Most calls go through Model and do
 * nothing when there is no figure, for instance after Destroy. The figure stands idle by default;
 * PlayShowClip lets it show off once and a timer brings it back.
 */
#include "game/appearance/lord/PlayerSysCharacter.h"

#include "abi/AppearanceEnums.h"
#include "abi/AppearanceRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/motion/Clip.h"
#include "engine/stage/Camera.h"
#include "game/native/Client.h"
#include "game/native/config/AppearanceData.h"
#include "game/scene/figures/CharacterAnimPlayer.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

PlayerSysCharacter::PlayerSysCharacter()
    : m_camera(PubMethod::GetInstanceGObyPath("SharePrefab/NormalRenderCamera", nullptr)) {
  auto player = game_client_->player_;
  Text model = PubMethod::GetPlayerResByProfession(player->player_pro_id_);
  m_idle = PubMethod::GetSystemCommonAnimClip(model, "_Panel_Idle");
  m_show = PubMethod::GetSystemCommonAnimClip(model, "_Panel_Show");
  auto clips = List<Ref<Clip>>::New();
  for (auto& clip : {m_idle, m_show}) {
    // Either clip may be missing for a model; only those found are handed to the animation player.
    if (clip) clips.Add(clip);
  }
  m_player = New<CharacterAnimPlayer>(
      model, clips, PubMethod::GetLocalPlayerFashionData(), PubMethod::GetLocalPlayerWingId(),
      std::uint8_t{1}, player->player_pro_id_, Text(""), true, Text("TemplateController"), nullptr);
  m_player->SetAvatarPos({}, {}, m_camera);
  if (m_idle) m_player->Play(m_idle);
}

Ref<Picture> PlayerSysCharacter::GetPicture() const {
  return m_camera->First<Camera>()->GetTargetTexture();
}
Ref<GameObject> PlayerSysCharacter::Model() const {
  return m_player ? m_player->GetAvatar() : nullptr;
}
void PlayerSysCharacter::Show(bool show) {
  if (m_camera) m_camera->SetActive(show);
}
void PlayerSysCharacter::RotateRoleModel(float x) {
  // The sign is turned round: a drag of 10 turns the model by -10.
  if (auto model = Model()) model->Turn(-x);
}

static void Dress(const Ref<GameObject>& model, const List<Ref<PlayerModelData>>& parts) {
  // There may be no list at all; the model then keeps what it wears.
  if (!parts) return;
  for (auto part : parts) PubMethod::SetPlayerModel(model, part);
}

void PlayerSysCharacter::ResetPlayerFashion() {
  auto model = Model();
  if (!model) return;
  // Undoes both drags and the turn that TryFashion gives for wings.
  model->SetLocalRotation({});
  Dress(model, PubMethod::GetLocalPlayerModelData());
  PubMethod::EquipWing(model, PubMethod::GetLocalPlayerWingId());
}

void PlayerSysCharacter::TryFashion(PlayerFashionType type, int fashionId) {
  auto model = Model();
  if (!model) return;
  // Every try starts from the front. Two wings tried in a row therefore both end at 150 degrees,
  // not the second at 300.
  model->SetLocalRotation({});
  if (type == PlayerFashionType::Wing) {
    PubMethod::EquipWing(model, fashionId);
    // Clothes have no such line and stay facing the front.
    model->Turn(150);  // they are seen best from behind
  } else if (auto row = getFashionData(fashionId)) {
    // Clothes are tried in the default body and hair colours that their row gives for the player's
    // profession. An id without a row leaves the clothes as they are, but the show clip still
    // plays.
    int profession = game_client_->player_->player_pro_id_;
    Dress(model, PubMethod::GetRemoteModelDatas({.fashionId = fashionId,
                                                 .bodyPlan = row->getDefaultBodyColor(profession),
                                                 .hairPlan = row->getDefaultHairColor(profession)},
                                                profession));
  }
  PlayShowClip();
}

void PlayerSysCharacter::SetPartColor(EColorStyleType part, int color, int fashionId) {
  auto row = getFashionData(fashionId);
  if (!row || !Model()) return;
  int profession = game_client_->player_->player_pro_id_, r = 0, g = 0, b = 0;
  // Any part other than hair is taken as the body.
  Text words =
      part == EColorStyleType_Hair ? row->getFashionHairRes(profession) : row->getFashionBodyRes(profession);
  auto names = words.SplitFilled(" ");
  unserialRGB(color, r, g, b);
  // The resource text can hold several names parted by spaces, and only the first is coloured: of
  // "a b" that is a. An empty text colours nothing.
  if (names.Count()) PubMethod::SetModelPartColor(Model(), names[0], Color::FromBytes(r, g, b));
}

void PlayerSysCharacter::PlayShowClip() {
  constexpr float fade = 0.2f;
  // While the timer is set the clip is still running, so trying on several things quickly doesn't
  // start it again each time.
  if (m_timer || !m_show || !m_player) return;
  m_player->CrossFade(m_show->GetName(), fade);
  auto stand = [this] {
    if (m_idle) m_player->CrossFade(m_idle->GetName(), fade);
  };
  // The way back to idle begins when the show clip has run its full length.
  m_timer = TimerHelper::SetTimer({this, stand}, m_show->GetLength());
}

void PlayerSysCharacter::Destroy() {
  // Both members are emptied as they are let go, so a second call finds no figure to remove.
  if (auto player = std::exchange(m_player, nullptr)) player->UnInstantiate();
  ::Destroy(std::exchange(m_camera, nullptr));
}
