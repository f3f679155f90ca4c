/*
 * Builds a show of one outfit on the screen: a dialog, a camera whose picture the dialog displays,
 * an animated model before that camera, and a spoken line with its text. Show creates these
 * together and Hide takes them down together, with m_dialog telling whether a show is up. Hide is
 * also the callback given to the dialog.
 */
#include "game/appearance/outfits/FashionShowcase.h"

#include "abi/AppearanceRecords.h"
#include "abi/HeroRecords.h"
#include "engine/motion/Clip.h"
#include "engine/stage/Camera.h"
#include "game/core/VornCore.h"
#include "game/heroes/preview/CardShowDialogUI.h"
#include "game/heroes/speech/HeroSoundMgr.h"
#include "game/native/config/AppearanceData.h"
#include "game/native/config/HeroData.h"
#include "game/scene/figures/CharacterAnimPlayer.h"
#include "game/scene/figures/FigureStage.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/Templates.h"

// Two heroes are involved: the one of link_card_id_ gives the model and its idle clip, the one of
// card_id_ gives the voice.
void FashionShowcase::Show(int fashion) {
  constexpr int silent = 2368;
  // An earlier show is taken down first, or its objects would stay behind when the members are
  // overwritten. An unknown outfit or hero then leaves nothing on the screen.
  Hide();
  auto data = GameClient::getGeneralFashionData(fashion);
  auto hero = data ? GameClient::getCardData(data->link_card_id_) : nullptr;
  if (!hero) return;
  m_root = PubMethod::OnScreen("PublicDialog/ShowHeroDialog");
  m_camera = MakeFigureStage();
  m_dialog = New<CardShowDialogUI>(m_root, Callback<>{this, &FashionShowcase::Hide});
  m_dialog->ShowFashionInfo(data->name_str_);
  m_dialog->HideFXU();
  m_dialog->SetRenderTexture(true);
  m_dialog->FlashTexture(m_camera->First<Camera>()->GetTargetTexture());
  m_camera->KeepOverScenes();
  auto clips = List<Ref<Clip>>::New();
  if (auto idle = PubMethod::GetSystemCommonAnimClip(hero->cardRes_, "_Panel_Idle")) clips.Add(idle);
  m_player = CharacterAnimPlayer::OfHero(PubMethod::GetRealModelRes(hero->cardRes_), clips);
  m_player->ShowAsCard(m_camera);
  if (clips.Count()) m_player->Play(clips[0]);
  PubMethod::PlaySound(AudioType::CardShow);
  auto speaker = GameClient::getCardData(data->card_id_);
  HeroSoundMgr::ShutUp();
  // Cleared so that the line read below can't be left over from an earlier speech. If it is still
  // null afterwards, the dialog gets the default text.
  HeroSoundMgr::m_curPlay = nullptr;
  if (speaker) HeroSoundMgr::Yo(speaker->cardRes_, true);
  auto line = HeroSoundMgr::m_curPlay;
  m_dialog->ShowHeroWord(line ? line->text : Lang(silent));
}

void FashionShowcase::Hide() {
  if (!m_dialog) return;
  // The member is emptied before the dialog is hidden, so if that calls back into this method, it
  // returns at the test above.
  std::exchange(m_dialog, nullptr)->Hide();
  std::exchange(m_player, nullptr)->UnInstantiate();
  Destroy(std::exchange(m_root, nullptr));
  Destroy(std::exchange(m_camera, nullptr));
}
