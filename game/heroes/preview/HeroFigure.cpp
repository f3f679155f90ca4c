/*
 * Puts a hero's model before a camera of its own, whose picture the screens show. Show clears the
 * last hero, gathers his clips and builds the player, either through FashionSys for a dressed card
 * or from the plain model. m_clips keeps the order that ShowOff relies on: first the clip to
 * stand, then the one to show off.
 */
#include "game/heroes/preview/HeroFigure.h"

#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/motion/Clip.h"
#include "engine/stage/Camera.h"
#include "game/appearance/outfits/FashionSys.h"
#include "game/heroes/speech/HeroSoundMgr.h"
#include "game/native/Client.h"
#include "game/native/config/ClientData.h"
#include "game/native/model/FashionBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Heroes.h"
#include "game/scene/figures/CharacterAnimPlayer.h"
#include "game/scene/figures/FigureStage.h"
#include "game/ui/pubmethod/Looks.h"

using namespace GameClient;

HeroFigure::HeroFigure(Text turnArea, bool isPainted)
    : m_turnArea(turnArea), m_isPainted(isPainted), m_camera(MakeFigureStage()) {
  // The stage must outlast a change of scene, so it is gone only once Destroy is called.
  m_camera->KeepOverScenes();
}

Ref<Picture> HeroFigure::GetPicture() const {
  return m_camera->First<Camera>()->GetTargetTexture();
}

void HeroFigure::Clear() {
  HeroSoundMgr::ShutUp();
  // The timer goes before the player and the clips, because its callback uses both.
  m_timer.Stop();
  if (auto player = std::exchange(m_player, nullptr)) player->UnInstantiate();
  m_clips.Clear();
}

void HeroFigure::Destroy() {
  Clear();
  ::Destroy(m_camera);
}

void HeroFigure::Show(const Ref<GameCard>& card) {
  constexpr Vec3 fighting = {0, 38, 0};
  Clear();
  if (!card) return;
  int sid = card->card_data_->card_sid_;
  if (m_isPainted && FashionSys::IsDressedFashion(sid)) {
    List<Text> clips;
    FashionSys::ReplaceModle(card, m_camera, m_turnArea, m_player, clips);
    if (clips) m_clips = CharacterAnimPlayer::GetAnimationList(clips);
    // If no player came of it, the plain model below is tried instead.
    if (m_player) return;
  }
  Text look = card->card_data_->cardRes_;
  Text model = PubMethod::GetRealModelRes(look);
  if (model.IsEmpty()) return;
  for (const char* ending : {"_Panel_Idle", m_isPainted ? "_Panel_Show" : "_Attack"}) {
    if (auto clip = PubMethod::GetSystemCommonAnimClip(look, ending)) m_clips.Add(clip);
  }
  Ref<PlayerFashion> fashion;
  int wing = 0, profession = 0;
  std::uint8_t showsFashion = 0;
  // Only the player's own leader wears his fashion and wings; for everybody else these stay empty.
  if (isLeaderCard(sid) && game_client_->player_) {
    fashion = PubMethod::GetLocalPlayerFashionData();
    wing = PubMethod::GetLocalPlayerWingId();
    profession = game_client_->player_->player_pro_id_;
    showsFashion = game_client_->player_->show_appearace_;
  }
  m_player = New<CharacterAnimPlayer>(model, m_clips, fashion, wing, showsFashion, profession, m_turnArea,
                                      true, Text("TemplateController"), nullptr);
  // Painted heroes are shown as a card, unless their look is put together from pieces. A fighting
  // one is always a figure, and stands 38 higher.
  bool isFigure = !m_isPainted || PubMethod::IsDressedByPieces(showsFashion, fashion, wing);
  isFigure ? m_player->SetAvatarPos({}, m_isPainted ? Vec3{} : fighting, m_camera)
           : m_player->ShowAsCard(m_camera);
  SetStar(card->game_card_->card_star_level_);
  if (m_clips.Count()) m_player->Play(m_clips[0]);
}

void HeroFigure::SetStar(int star) {
  // A hero shown as a card may have no avatar, and then nothing glows.
  if (m_player && m_player->GetAvatar()) PubMethod::SetCardStarParticle(m_player->GetAvatar(), star);
}

bool HeroFigure::ShowOff(Callback<> end) {
  constexpr float toShow = 0.2f, toIdle = 0.1f;
  // A running timer means he is still showing off. With fewer than two clips there is nothing to
  // show, and end is never called.
  if (m_timer || !m_player || m_clips.Count() < 2) return false;
  m_player->CrossFade(m_clips[1]->GetName(), toShow);
  auto stand = [this, end] {
    m_player->CrossFade(m_clips[0]->GetName(), toIdle);
    end();
  };
  // He stands again after the clip's full length. Clear stops this timer, so a caller that shows
  // another hero meanwhile mustn't count on end.
  m_timer = TimerHelper::SetTimer({this, stand}, m_clips[1]->GetLength());
  return true;
}
