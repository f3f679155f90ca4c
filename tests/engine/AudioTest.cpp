// What sources tell of themselves, on a machine without sound.
#include <gtest/gtest.h>
#include <unistd.h>

#include <cstdlib>

#include "engine/assets/Assets.h"
#include "engine/audio/AudioListener.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/Mixer.h"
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
TEST_F(Audio, NothingIsHeardThatBeginsWhileNobodySeesTheGame) {
  const std::string file = Str(Paths::Home(), "/heard").String();
  setenv("SDL_AUDIODRIVER", "disk", true);
  setenv("SDL_DISKAUDIOFILE", file.c_str(), true);
  setenv("SDL_DISKAUDIODELAY", "1", true);  // milliseconds for each piece
  Mixer::Open();
  auto isSoundHeard = [&] {
    constexpr int some = 100000;
    std::size_t before = Files::Read(file).Size();
    while (Files::Read(file).Size() < before + some) usleep(1000);
    return Files::Read(file).View().find_first_not_of('\0', before) != std::string_view::npos;
  };
  object->Add<AudioListener>();
  source->SetLooping(true);
  World::Pause(true);
  source->Play();
  EXPECT_FALSE(isSoundHeard());
  World::Pause(false);
  World::Frame();
  EXPECT_TRUE(isSoundHeard());
}

TEST_F(Audio, OnlyWhoAsksForASoundGetsOneMadeUp) {
  EXPECT_FALSE(Assets::Load<Shared>("Sound_Nowhere"));
  EXPECT_TRUE(Assets::Load<AudioClip>("Sound_Nowhere"));
}

}  // namespace
