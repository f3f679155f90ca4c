// What sources tell of themselves, on a machine without sound.
#include <gtest/gtest.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <filesystem>
#include <fstream>

#include "engine/assets/Assets.h"
#include "engine/audio/AudioListener.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/Band.h"
#include "engine/audio/Mixer.h"
#include "engine/audio/Tune.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "engine/scene/Clock.h"
#include "engine/scene/World.h"

namespace {

void Pass(double seconds) {
  for (double end = Clock::UnscaledTime() + seconds; Clock::UnscaledTime() < end;) World::Frame();
}

void GatherOrchestra() {
  Orchestra::Gather();
  for (int i = 0; i < 3000 && !Orchestra::ForSounds(); ++i) usleep(10000);
  ASSERT_TRUE(Orchestra::ForSounds());
}

class Audio : public testing::Test {
 protected:
  Audio() {
    Clock::UseFixedSteps(0.05);
    source->SetClip(Assets::Load<AudioClip>("Audio/Sound_FightWin"));
  }
  Ref<GameObject> object = GameObject::Create();
  Ref<AudioSource> source = object->Add<AudioSource>();
};

TEST_F(Audio, ASoundPlaysForItsLength) {
  Ref<AudioClip> clip = source->GetClip();
  EXPECT_EQ(clip->GetName(), "Sound_FightWin");
  EXPECT_GT(clip->GetLength(), 0.3f);
  EXPECT_NEAR(clip->GetSamples()->size() / 2 / 44100., clip->GetLength(), 0.001);
  EXPECT_FALSE(source->IsPlaying());  // nothing plays by itself
  Clock::SetTimeScale(0);             // which doesn't slow sounds down
  source->Play();
  Pass(clip->GetLength() - 0.1);
  EXPECT_TRUE(source->IsPlaying());
  Pass(0.15);
  EXPECT_FALSE(source->IsPlaying());

  source->SetLooping(true);
  source->Play();
  Pass(clip->GetLength() + 1);
  EXPECT_TRUE(source->IsPlaying());
  source->Stop();
  EXPECT_FALSE(source->IsPlaying());
  source->SetVolume(1.04f);
  EXPECT_EQ(source->GetVolume(), 1);
}

TEST_F(Audio, AHiddenSourceIsSilent) {
  source->Play();
  object->SetActive(false);
  EXPECT_FALSE(source->IsPlaying());
  source->Play();
  object->SetActive(true);
  EXPECT_FALSE(source->IsPlaying());
  source->Play();
  source->SetClip(Assets::Load<AudioClip>("LoginBG"));
  EXPECT_FALSE(source->IsPlaying());
  EXPECT_GT(source->GetClip()->GetLength(), 20);
}

TEST_F(Audio, NothingGoesOnWhileTheListenerIsPaused) {
  source->Play();
  AudioListener::SetPaused(true);
  Pass(60);
  EXPECT_TRUE(source->IsPlaying());
  AudioListener::SetPaused(false);
  EXPECT_TRUE(source->IsPlaying());
  Pass(source->GetClip()->GetLength() + 0.1);
  EXPECT_FALSE(source->IsPlaying());
}

// What the sound card would get goes to a file.
class Heard : public Audio {
 protected:
  Heard() {
    setenv("SDL_AUDIODRIVER", "disk", true);
    setenv("SDL_DISKAUDIOFILE", file.c_str(), true);
    setenv("SDL_DISKAUDIODELAY", "1", true);  // milliseconds for each piece
    GatherOrchestra();
    Mixer::Open();
  }
  std::size_t Size() { return std::filesystem::file_size(file); }
  // What is heard until a second from now, left and right by turns.
  std::vector<std::int16_t> Since(std::size_t before) {
    std::size_t after = Size() + 4 * Mixer::Rate;
    while (Size() < after) usleep(1000);
    std::vector<std::int16_t> samples((after - before) / 2);
    std::ifstream heard(file, std::ios::binary);  // which grows fast: all of it would take ever longer
    heard.seekg(static_cast<std::streamoff>(before));
    heard.read(reinterpret_cast<char*>(samples.data()), static_cast<std::streamsize>(after - before));
    return samples;
  }
  int LoudestSince(std::size_t before) {
    auto samples = Since(before);
    return *std::max_element(samples.begin(), samples.end());
  }
  int Loudest() { return LoudestSince(Size()); }
  const std::string file = Str(Paths::Home(), "/heard").String();
};

TEST_F(Heard, IsNothingThatBeginsWhileNobodySeesTheGame) {
  object->Add<AudioListener>();
  source->SetLooping(true);
  World::Pause(true);
  source->Play();
  EXPECT_EQ(Loudest(), 0);
  World::Pause(false);
  World::Frame();
  EXPECT_GT(Loudest(), 0);
}

// What breaks off amid a tone clicks.
TEST_F(Heard, FadesWhenTheGameIsLeft) {
  object->Add<AudioListener>();
  source->SetClip(Assets::Load<AudioClip>("Battle_WindUp"));
  source->SetLooping(true);
  source->Play();
  std::size_t before = Size();
  Loudest();
  World::Pause(true);
  auto samples = Since(before);
  auto end = std::find_if(samples.rbegin(), samples.rend(), [](int sample) { return sample != 0; });
  constexpr int moment = 20;
  ASSERT_GT(samples.rend() - end, moment);
  EXPECT_GT(end - samples.rbegin(), Mixer::Rate);
  for (auto last = end; last != end + moment; ++last) EXPECT_LT(std::abs(*last), 500);
}

TEST_F(Heard, IsWhatIsLoudTogetherWithoutBeingCutOff) {
  for (int i = 0; i < 30; ++i) {
    auto wind = object->Add<AudioSource>();
    wind->SetClip(Assets::Load<AudioClip>("Battle_WindUp"));
    wind->SetLooping(true);
    wind->Play();
  }
  int loudest = Loudest();
  EXPECT_GT(loudest, 25000);
  EXPECT_LT(loudest, 32767);
}

TEST_F(Heard, IsOnlyOneOfSeveralWhoFallAtOnce) {
  constexpr float volume = 0.3f;  // at which nothing is softened
  auto fall = Assets::Load<AudioClip>("Battle_Fall");
  std::size_t before = Size();
  for (int i = 0; i < 4; ++i) {
    auto fallen = object->Add<AudioSource>();
    fallen->SetClip(fall);
    fallen->SetVolume(volume);
    fallen->Play();
  }
  auto samples = fall->GetSamples();
  float onEachSide = std::sqrt(0.5f);
  EXPECT_NEAR(LoudestSince(before), onEachSide * volume * *std::max_element(samples->begin(), samples->end()),
              100);
}

TEST_F(Heard, IsLessOfTheMusicWhileSomebodySpeaks) {
  auto music = object->Add<AudioSource>();
  music->SetClip(Assets::Load<AudioClip>("LobbyBG"));
  music->SetLooping(true);
  music->Play();
  source->SetClip(Assets::Load<AudioClip>("HeroVoice/Guanyu_3"));
  source->SetVolume(0);
  auto loudness = [&] {
    double sum = 0;
    for (int second = 0; second < 15; ++second) {
      for (int sample : Since(Size())) sum += std::abs(sample);
    }
    return sum;
  };
  double before = loudness();
  source->Play();
  Pass(1);
  double meanwhile = loudness();
  EXPECT_LT(meanwhile, before * 0.75);
  Pass(source->GetClip()->GetLength() + 2);
  EXPECT_GT(loudness(), meanwhile * 1.2);
  source->SetClip(Assets::Load<AudioClip>("Sound_Draw_Night"));
  source->Play();
  Pass(source->GetClip()->GetLength() + 0.2f);
  Loudest();  // it glides to its loudness
  EXPECT_EQ(Loudest(), 0);
}

// It begins amid tones, where a jump would be a click.
TEST_F(Heard, IsMusicThatGoesOnSoftly) {
  source->SetClip(Assets::Load<AudioClip>("LobbyBG"));
  source->SetLooping(true);
  for (int i = 0; i < 2; ++i) {
    std::size_t before = Size();
    source->Play();
    auto samples = Since(before);
    EXPECT_GT(*std::max_element(samples.begin(), samples.end()), 1000);
    auto begun = std::find_if(samples.begin(), samples.end(), [](int sample) { return sample != 0; });
    ASSERT_GT(samples.end() - begun, 20);
    for (int at = 0; at < 20; ++at) EXPECT_LT(std::abs(begun[at]), 500);
    source->Stop();
    Loudest();
  }
}

// As a sound server that starts after the game.
TEST_F(Audio, IsHeardOnceThereIsADevice) {
  const Text folder = Paths::Home() + "/later", file = folder + "/heard";
  setenv("SDL_AUDIODRIVER", "disk", true);
  setenv("SDL_DISKAUDIOFILE", file.CStr(), true);
  Mixer::Open();
  source->SetLooping(true);
  source->Play();
  World::Frame();
  EXPECT_FALSE(Mixer::IsHeard(source.Get()));
  Files::CreateFolder(folder);
  for (int i = 0; i < 500 && !Mixer::IsHeard(source.Get()); ++i, usleep(10000)) World::Frame();
  EXPECT_TRUE(Mixer::IsHeard(source.Get()));
}

// One ear or one speaker misses nothing.
TEST_F(Heard, IsWhereASoundComesFrom) {
  source->SetClip(Assets::Load<AudioClip>("Battle_WindUp"));
  for (float side : {-1.f, 0.f, 1.f}) {
    source->SetSide(side);
    World::Frame();
    std::size_t before = Size();
    source->Play();
    auto samples = Since(before);
    double left = 0, right = 0;
    for (std::size_t i = 0; i < samples.size(); i += 2)
      left += std::abs(samples[i]), right += std::abs(samples[i + 1]);
    EXPECT_NEAR(std::log2(right / left), side, 0.1);
  }
}

TEST(Music, IsNeverCutOff) {
  GatherOrchestra();
  for (const char* name : {"FightBG", "FamBigWarBG_Idle"}) {  // the loudest
    Band band(Music(name, Random(1)));
    std::vector<std::int16_t> samples(40 * Mixer::Rate);
    band.Play(samples);
    band.Rest();
    EXPECT_GT(*std::max_element(samples.begin(), samples.end()), 5000);
    EXPECT_LT(*std::max_element(samples.begin(), samples.end()), 32767);
  }
}

// A tone that is sounded twenty times over has come round to itself.
void ExpectPitch(const std::vector<std::int16_t>& samples, int from, double pitch) {
  double best = 0, most = 0, expected = 20 * Mixer::Rate / pitch;
  for (int lag = expected * 0.98; lag < expected * 1.02; ++lag) {
    double alike = 0;
    for (int i = from; i < from + 2000; ++i) alike += double(samples[2 * i]) * samples[2 * (i + lag)];
    if (alike > most) most = alike, best = lag;
  }
  EXPECT_NEAR(1200 * std::log2(expected / best), 0, 25);  // hundredths of a half tone; fiddles shake
}

TEST(Orchestra, IsInTuneOnceATonesGlideIsOver) {
  GatherOrchestra();
  for (int instrument = 0; instrument <= static_cast<int>(Instrument::Strings); ++instrument) {
    SCOPED_TRACE(instrument);
    std::vector<std::int16_t> samples(2 * Mixer::Rate);
    Orchestra::ForSounds()->Begin(
        {static_cast<Instrument>(instrument), 69, 0, 1, 0.8f, instrument % 2 ? -2 : 0});
    Orchestra::ForSounds()->Play(samples, 1);
    Orchestra::ForSounds()->FallSilent();
    ExpectPitch(samples, Mixer::Rate / 4, 440);
  }
}

TEST(Tunes, KeepToTheScaleThatIsHeard) {
  GatherOrchestra();
  ExpectPitch(Tune("Press").Play({62, false}), 300, 440);
  ExpectPitch(Tune("Press").Play({62, true}), 300, 493.88);
  ExpectPitch(Tune("Press").Play({65, false}), 300, 523.25);
  ExpectPitch(Tune("Press+5").Play({62, false}), 300, 880);
}

// A moment of it would be heard as a click.
TEST(Tunes, BeginWithoutTheOneBefore) {
  GatherOrchestra();
  for (const char* name : {"Draw_Great", "Press", "Draw_Gold"}) {
    Tune(name).Play({62, false});
    auto samples = Tune("Draw_Deal_One").Play({62, false});  // begins with a silence
    EXPECT_EQ(std::count(samples.begin(), samples.begin() + Mixer::Rate / 5, 0), Mixer::Rate / 5) << name;
  }
}

TEST_F(Audio, ARecordingMayBeCompressed) {
  auto clip = Assets::Load<AudioClip>("HeroVoice/Guanyu_3");
  EXPECT_TRUE(clip->IsRecorded() && clip->GetMusicBeside() < 1);
  EXPECT_NEAR(clip->GetLength(), 4.3, 0.5);
  EXPECT_GT(*std::max_element(clip->GetSamples()->begin(), clip->GetSamples()->end()), 10000);
}

TEST_F(Audio, OnlyWhoAsksForASoundGetsOneMadeUp) {
  EXPECT_FALSE(Assets::Load<Shared>("Sound_Nowhere"));
  EXPECT_TRUE(Assets::Load<AudioClip>("Sound_Nowhere"));
}

}  // namespace
