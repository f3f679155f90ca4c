#include "game/heroes/speech/HeroSoundMgr.h"

#include "abi/HeroRecords.h"
#include "engine/audio/AudioClip.h"
#include "engine/base/Numbers.h"
#include "engine/base/OneOf.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/TimerHelper.h"
#include "game/core/VornCore.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/resources/GameResourceMgr.h"
#include "game/scene/AudioEventData.h"
#include "game/ui/pubmethod/Prompts.h"

CLIENT_TABLE(HeroSoundDataMap);

void HeroSoundDataMap::SetMapCsv(List<Text> rows) {
  m_lines.Clear();
  for (const Cells& cells : FilledLines(rows)) {
    if (cells.Count() < 3) continue;  // a damaged line takes no other with it
    auto line = New<HeroSoundData>();
    line->resName = cells.GetText(0);
    line->sound = cells.GetText(1).Trim();
    line->text = cells.GetText(2).Trim();
    m_lines.At(line->resName).Add(line);
  }
}

List<Ref<HeroSoundData>> HeroSoundDataMap::GetHeroSoundListByResName(const Text& resName) const {
  return m_lines.Find(resName);
}

namespace HeroSoundMgr {

namespace {

Timer& timer = *new Timer;
Ref<HeroSoundData>& heard = *new Ref<HeroSoundData>();  // while somebody speaks

void End() {
  heard = nullptr;
}

void Play(Ref<Shared> loaded, Values) {
  auto clip = Cast<AudioClip>(loaded);
  if (!clip || !clip->IsRecorded() || !m_curPlay) return;  // made-up notes are no voice
  heard = m_curPlay;
  PubMethod::PlaySound(heard->sound);
  timer = TimerHelper::SetTimer(&End, clip->GetLength());
}

}  // namespace

void Yo(int cardId, bool disableSound) {
  auto card = GameClient::game_client_->card_bag_->getGameCard(cardId);
  if (card) Yo(card->card_data_->cardRes_, disableSound);
}

void Yo(Text resName, bool disableSound) {
  auto table = VNLocalDataManager::GetLocalDataMap<HeroSoundDataMap>();
  auto lines = table ? table->GetHeroSoundListByResName(resName) : nullptr;
  if (heard && heard->resName == resName) return;
  m_curPlay = lines ? AnyOf(lines) : nullptr;
  if (!m_curPlay || heard || disableSound) return;
  VornCore::GetInstance()->GetResourceMgr()->AnsycGetResourceByPath(m_curPlay->sound, AssetType::AT_Audio,
                                                                    &Play);
}

void ShutUp() {
  if (!heard) return;
  AudioEventData::Send(AudioEventData::CreateAudioOffByPathEvent(heard->sound));
  timer.Stop();
  End();
}

}  // namespace HeroSoundMgr
