// Sounds and music, as events ask for them.
#include <gtest/gtest.h>

#include <set>

#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "game/pvp/debates/SwearingFigure.h"
#include "game/scene/sound/AudioEventData.h"
#include "game/scene/sound/GameAudioMgr.h"
#include "game/ui/pubmethod/Prompts.h"
#include "tests/GameCore.h"

namespace {

// Asks for sounds and music through PubMethod, then looks at the AudioSources that play them. The
// fixture starts the game core before it takes the audio manager from it. Source finds a source by
// its object's name, and Seconds runs frames, without which no fade moves on. Tests hold on to a
// Ref across frames: it shows a new clip in the same source, and turns false once the source is
// gone.
class Sounds : public testing::Test {
 protected:
  Sounds() {
    StartGameCore();
    sounds = VornCore::GetInstance()->GetAudioMgr();
  }

  // Goes by the game's clock, not the real one, and may overshoot by part of a frame.
  static void Seconds(double seconds) {
    for (double end = Clock::GameTime() + seconds; Clock::GameTime() < end;) World::Frame();
  }
  static Ref<AudioSource> Source(const char* name) {
    Ref<GameObject> object = World::FindAny(name);
    return object ? object->Get<AudioSource>() : nullptr;
  }
  Ref<GameAudioMgr> sounds;
};

// Tables name them with a folder or without, and debates look in one of their own.
TEST_F(Sounds, AreRecordedOnesWhereThereAreAny) {
  std::set<std::string> asked;
  Text tables = Paths::Packaged() + "/clientdata/";
  for (const Text& table : Files::FilesIn(tables)) {
    for (const Text& line : Files::ReadLines(tables + table)) {
      // Cells can hold lists of their own: "a|b,c" falls into a, b and c.
      for (const Text& word : line.Replace("|", ",").Split(",")) {
        Text recording = Str(Paths::Packaged(), "/sounds/", Files::Name(word), ".wav");
        if (word.StartsWith("Battle") && Files::Exists(recording)) asked.insert(word.String());
      }
    }
  }
  // Both spellings must have been found, or the loop below could pass without having tried them.
  EXPECT_TRUE(asked.contains("Battle_Blow") && asked.contains("BattleSound/Battle_Blow"));
  for (const Text name : asked) {
    PubMethod::PlaySound(name);
    PlaySwearingSound(Files::Name(name));
    for (const Text& played : {name, Str("BattleAudio/", Files::Name(name))}) {
      Ref<GameObject> source = sounds->AudioRootObj()->Find(played);
      ASSERT_TRUE(source) << played.String();
      EXPECT_TRUE(source->Get<AudioSource>()->GetClip()->IsRecorded()) << played.String();
    }
  }
}

TEST_F(Sounds, MusicFadesIntoTheNext) {
  PubMethod::PlaySound(AudioType::FightBG);
  Seconds(3);
  Ref<AudioSource> music = Source("FightBG");
  ASSERT_TRUE(music && music->IsPlaying());
  EXPECT_NEAR(music->GetVolume(), 0.64f, 0.001f);

  PubMethod::PlaySound(AudioType::LobbyBG);
  PubMethod::PlaySound(AudioType::ExpeditionBG);  // at once: one fade, not two
  Seconds(0.5);
  EXPECT_EQ(music->GetClip()->GetName(), "FightBG");
  // The fade starts from 0.64; two fades at once would have brought it lower by now.
  EXPECT_GT(music->GetVolume(), 0.15f);
  Seconds(2.5);
  EXPECT_EQ(music->GetClip()->GetName(), "ExpeditionBG");
  EXPECT_FLOAT_EQ(music->GetVolume(), 1);
  PubMethod::PlaySound(AudioType::BarbarianbreakOutBG);  // the same piece: it goes on
  Seconds(0.5);
  EXPECT_FLOAT_EQ(music->GetVolume(), 1);
  EXPECT_EQ(sounds->CurMusic(), AudioType::ExpeditionBG);
  PubMethod::CloseSound({AudioType::ExpeditionBG});
  EXPECT_FALSE(music);
}

TEST_F(Sounds, MusicComesBackThatHadBegunToFade) {
  // The third request comes in the middle of the fade, so the piece on its way out has to win over
  // the one waiting.
  PubMethod::PlaySound(AudioType::LobbyBG);
  Seconds(3);
  PubMethod::PlaySound(AudioType::PVPSystemBG);
  Seconds(0.5);
  PubMethod::PlaySound(AudioType::LobbyBG);
  Seconds(3);
  Ref<AudioSource> music = Source("LobbyBG");
  ASSERT_TRUE(music && music->IsPlaying());
  EXPECT_EQ(music->GetClip()->GetName(), "LobbyBG");
  EXPECT_FLOAT_EQ(music->GetVolume(), 1);
}

TEST_F(Sounds, MusicThatIsSwitchedOnComesSoftly) {
  PubMethod::PlaySound(AudioType::LobbyBG);
  Seconds(3);
  for (bool on : {false, true}) sounds->EnableMusic(on);
  Ref<AudioSource> music = Source("LobbyBG");
  EXPECT_EQ(music->GetVolume(), 0);
  // Ends at full volume. A fade that stalls fails the assertion, which also keeps the loop from
  // running forever.
  for (float last = 0; last < 1; last = music->GetVolume()) {
    Seconds(0.2);
    ASSERT_GT(music->GetVolume(), last);
  }
}

// A film names its music among its sounds.
TEST_F(Sounds, AFilmsMusicObeysTheSwitchOfTheMusic) {
  for (const char* sound : {"OperaBG", "BattleSound/Battle_Wind"}) PubMethod::PlaySound(Text(sound));
  Ref<AudioSource> music = Source("OperaBG");
  auto wind = sounds->AudioRootObj()->Find("BattleSound/Battle_Wind")->Get<AudioSource>();
  sounds->EnableMusic(false);
  EXPECT_FALSE(music->IsPlaying());
  EXPECT_TRUE(wind->IsPlaying());
  sounds->EnableMusic(true);
  sounds->EnableAudio(false);
  PubMethod::PlaySound(Text("OperaBG"));
  EXPECT_TRUE(music->IsPlaying());
  EXPECT_FALSE(wind->IsPlaying());
}

TEST_F(Sounds, AreClearedUnlessTheyBelongToTheInterface) {
  for (AudioType type : {AudioType::BtnClick, AudioType::FightWin, AudioType::SkillWait})
    PubMethod::PlaySound(type);
  AudioEventData::Send(AudioEventData::CreateAudioClearSoundEvent());
  EXPECT_TRUE(Source("BtnClick"));
  EXPECT_FALSE(Source("FightWin"));
  // Unlike FightWin, this one outlives the clearing and is gone only after its clip has played to
  // the end.
  Ref<AudioSource> ending = Source("SkillWait");
  ASSERT_TRUE(ending);
  Seconds(ending->GetClip()->GetLength() + 0.2);
  EXPECT_FALSE(ending);
}

TEST_F(Sounds, OfABattleComeBackHoweverOftenTheyAreSwitchedOff) {
  Ref<GameObject> battle = GameObject::Create("AudioFactory");
  // The second "off" finds things already silent; it mustn't make the manager forget what "on" has
  // to bring back.
  for (bool on : {false, false, true}) sounds->EnableAudio(on);
  EXPECT_TRUE(battle->IsActive());
}

}  // namespace
