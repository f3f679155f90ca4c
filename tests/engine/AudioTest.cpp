// What sources tell of themselves, on a machine without sound.
#include <gtest/gtest.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <cstring>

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
  EXPECT_NEAR(clip->GetSamples()->size() / 44100., clip->GetLength(), 0.001);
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
    Mixer::Open();
  }
  std::size_t Size() { return Files::Read(file).Size(); }
  // What is heard until a second from now.
  std::vector<std::int16_t> Since(std::size_t before) {
    std::size_t after = Size() + 2 * Mixer::Rate;
    while (Size() < after) usleep(1000);
    std::vector<std::int16_t> samples((after - before) / 2);
    std::memcpy(samples.data(), Files::Read(file).View().data() + before, 2 * samples.size());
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
  EXPECT_GT(end - samples.rbegin(), Mixer::Rate / 2);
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
  EXPECT_NEAR(LoudestSince(before), volume * *std::max_element(samples->begin(), samples->end()), 100);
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

TEST(Music, IsNeverCutOff) {
  for (const char* name : {"FightBG", "FamBigWarBG_Idle"}) {  // the loudest
    Band band(Music(name, Random(1)));
    std::vector<std::int16_t> samples(20 * Mixer::Rate);
    band.Play(samples);
    EXPECT_GT(*std::max_element(samples.begin(), samples.end()), 5000);
    EXPECT_LT(*std::max_element(samples.begin(), samples.end()), 32767);
  }
}

// Over whole shakes it is as often above as below.
TEST(HeldTones, AreInTune) {
  constexpr int shakes = Mixer::Rate * 5 / 5.2;  // five of them
  for (const Timbre& timbre : {flute, fiddle}) {
    for (float pitch : {196.f, 440.f, 1047.f}) {
      HeldTone tone;
      tone.Begin(pitch, timbre);
      for (int i = 0; i < Mixer::Rate; ++i) tone.Next();
      double first = 0, last = 0, before = tone.Next();
      int rounds = -1;
      for (int i = 0; i < shakes; ++i) {
        double sound = tone.Next();
        if (before < 0 && sound >= 0) {
          last = i + before / (before - sound);
          if (++rounds == 0) first = last;
        }
        before = sound;
      }
      EXPECT_NEAR(1200 * std::log2(rounds * Mixer::Rate / (last - first) / pitch), 0, 5) << pitch;
    }
  }
}

// A tone that is sounded twenty times over has come round to itself.
TEST(Tunes, AreInTune) {
  for (auto [name, pitch] : {std::pair{"Press", 440.}, {"Btn", 587.33}, {"Tab", 880}}) {
    auto samples = Tune(name).Play();
    double best = 0, most = 0, expected = 20 * Mixer::Rate / pitch;
    for (int lag = expected * 0.98; lag < expected * 1.02; ++lag) {
      double alike = 0;
      for (int i = 0; i < 2000; ++i) alike += double(samples[i]) * samples[i + lag];
      if (alike > most) most = alike, best = lag;
    }
    EXPECT_NEAR(1200 * std::log2(expected / best), 0, 5) << name;  // a hundredth of a half tone
  }
}

TEST_F(Audio, OnlyWhoAsksForASoundGetsOneMadeUp) {
  EXPECT_FALSE(Assets::Load<Shared>("Sound_Nowhere"));
  EXPECT_TRUE(Assets::Load<AudioClip>("Sound_Nowhere"));
}

}  // namespace
