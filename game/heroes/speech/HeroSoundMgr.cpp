/*
 * Reads the heroes' lines from a table, chooses among them and plays one at a time. Yo puts its
 * choice into m_curPlay, SayIt loads the sound, and Begin, once that has loaded, sets said and
 * starts a timer that calls ShutUp. While said is set, MaySpeak and Answer turn others away;
 * SayAtOnce clears it first.
 */
#include "game/heroes/speech/HeroSoundMgr.h"

#include <algorithm>
#include <limits>

#include "abi/HeroRecords.h"
#include "engine/audio/AudioClip.h"
#include "engine/base/Numbers.h"
#include "engine/base/OneOf.h"
#include "engine/scene/Clock.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/SubSysMgr.h"
#include "game/core/TimerHelper.h"
#include "game/core/VornCore.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/resources/GameResourceMgr.h"
#include "game/scene/sound/AudioEventData.h"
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

// These are never destroyed, so no destructor of theirs runs at the program's end, whatever order
// the other globals go in.
Ref<HeroSoundData>& said = *new Ref<HeroSoundData>();
Ref<AudioClip>& voice = *new Ref<AudioClip>();
Timer& end = *new Timer;
// Minus infinity makes the first line pass any wait.
double saidAt = -std::numeric_limits<double>::infinity();

// Lines never said carry minus infinity and so come first: of 100, 40 and minus infinity the last
// is taken. Comparing for equality is exact here, because longestAgo is a copy of one of the
// values. A look without lines gives null.
Ref<HeroSoundData> Choose(const Text& resName) {
  auto table = VNLocalDataManager::GetLocalDataMap<HeroSoundDataMap>();
  auto lines = table ? table->GetHeroSoundListByResName(resName) : nullptr;
  if (!lines) return nullptr;
  double longestAgo = std::numeric_limits<double>::infinity();
  for (const auto& line : lines) longestAgo = std::min(longestAgo, line->saidAt);
  return AnyOf(lines.FindAll([&](const Ref<HeroSoundData>& line) { return line->saidAt == longestAgo; }));
}

// Who joins does so once, and is heard however soon he comes after another. Who is trained for a while falls
// silent once he has said all his lines.
bool MaySpeak(const Ref<HeroSoundData>& line) {
  constexpr double silence = 30, silenceOnHisPage = 15, untilRepeated = 300;  // seconds
  if (said || !line) return false;
  if (line->resName.EndsWith("_Joins")) return true;
  bool isOnHisPage = VornCore::GetInstance()->GetSubSysMgr()->GetCurSubSys() == ESubSys::CARDINFO;
  double now = Clock::GameTime();
  // If someone spoke 20 seconds ago, a hero may speak on his page, but not elsewhere. The line
  // itself must have rested for 300 seconds; as Choose gives the one unheard for longest, its
  // failing means that all the hero's lines are too recent.
  return now - saidAt >= (isOnHisPage ? silenceOnHisPage : silence) && now - line->saidAt >= untilRepeated;
}

// A text of 20 units takes 1 + 2.4 = 3.4 seconds.
float SecondsToRead(const Text& text) {
  return 1 + 0.12f * static_cast<float>(text.Length16());
}

void Begin(Ref<Shared> loaded, Values) {
  constexpr float moment = 1.2f;
  voice = Cast<AudioClip>(loaded);
  bool isRecorded = voice && voice->IsRecorded();  // made-up notes are no voice
  said = m_curPlay;
  saidAt = said->saidAt = Clock::GameTime();
  if (isRecorded) PubMethod::PlaySound(said->sound);
  // A recorded voice of 2 seconds holds the line for 3.2. Without a recording the time to read the
  // text counts instead, so the words stay up although nothing is heard.
  end =
      TimerHelper::SetTimer(&ShutUp, moment + (isRecorded ? voice->GetLength() : SecondsToRead(said->text)));
}

void SayIt() {
  VornCore::GetInstance()->GetResourceMgr()->AnsycGetResourceByPath(m_curPlay->sound, AssetType::AT_Audio,
                                                                    &Begin);
}

}  // namespace

void Yo(int cardId, bool disableSound) {
  auto card = GameClient::game_client_->card_bag_->getGameCard(cardId);
  if (card) Yo(card->card_data_->cardRes_, disableSound);
}

void Yo(Text resName, bool disableSound) {
  auto line = Choose(resName);
  // A line that is refused leaves m_curPlay as it was. With disableSound the choice is stored
  // untested, even when it is null.
  if (!disableSound && !MaySpeak(line)) return;
  m_curPlay = line;
  if (!disableSound) SayIt();
}

void Say() {
  if (MaySpeak(m_curPlay)) SayIt();
}

void SayAtOnce() {
  ShutUp();
  if (m_curPlay) SayIt();
}

void Answer(int cardId) {
  if (said) return;
  // Yo changes nothing for a card that isn't found. Without this reset the line chosen before
  // would be said in its place.
  m_curPlay = nullptr;
  Yo(cardId, true);
  if (m_curPlay) SayIt();
}

void Cry(const Text& look) {
  Text sound = Str("HeroVoice/", look, "_Cry");
  auto play = [=](Ref<Shared> loaded, Values) {
    auto cry = Cast<AudioClip>(loaded);
    if (cry && cry->IsRecorded()) PubMethod::PlaySound(sound);
  };
  auto resources = VornCore::GetInstance()->GetResourceMgr();
  resources->AnsycGetResourceByPath(sound, AssetType::AT_Audio, {resources.Get(), play});
}

// Also what the timer calls at the end of a line. Stopping the timer matters when another caller
// comes first: it would otherwise cut off the next line. The path is needed for the event that
// stops the sound, so said is cleared after that.
void ShutUp() {
  if (!said) return;
  AudioEventData::Send(AudioEventData::CreateAudioOffByPathEvent(said->sound));
  if (voice) voice->Unload();
  end.Stop();
  said = nullptr;
  voice = nullptr;
}

Ref<HeroSoundData> GetSaid() {
  return said;
}

}  // namespace HeroSoundMgr
