#include "engine/scene/Clock.h"

#include <time.h>

#include <algorithm>
#include <atomic>
#include <chrono>
#include <optional>
#include <thread>

namespace {

// After a long halt, game time goes on as if little had happened.
constexpr double longestStep = 1 / 3.;

double stepSeconds = 0;         // of a fixed step; 0 follows real time
int fastestFrames = 0;          // a second; 0 sets no limit
std::atomic<int> realWork = 0;  // workers end it on their own thread
double lastFrame = -1;          // by SteadyNow
double gameTime = 0, unscaledTime = 0;
float scale = 1, delta = 0, unscaledDelta = 0;
std::int64_t frames = 0;
double held = 0, owed = 0;  // real seconds for which game time still stands, and what it has to make up for

double systemNow = 0;  // seconds since 1970, as the frame began
std::optional<DateTime> setNow;
double setAt = 0;  // by UnscaledTime

double SystemNow() {
  return std::chrono::duration<double>(std::chrono::system_clock::now().time_since_epoch()).count();
}

// What of a frame's game time passes, while it is held and after that.
double Flow(double passed) {
  constexpr double faster = 0.4;
  double still = std::min(held, passed), flows = (passed - still) * scale;
  held -= still;
  owed += still * scale;
  double madeUp = std::min(owed, flows * faster);
  owed -= madeUp;
  return flows + madeUp;
}

void SleepUntil(double steadyTime) {
  double left = steadyTime - Clock::SteadyNow();
  if (left > 0) std::this_thread::sleep_for(std::chrono::duration<double>(left));
}

}  // namespace

double Clock::GameTime() {
  return gameTime;
}

float Clock::Delta() {
  return delta;
}

float Clock::TimeScale() {
  return scale;
}

void Clock::SetTimeScale(float newScale) {
  scale = newScale > 0 ? newScale : 0;
}

void Clock::Hold(double seconds) {
  held = std::max(held, seconds);
}

double Clock::UnscaledTime() {
  return unscaledTime;
}

float Clock::UnscaledDelta() {
  return unscaledDelta;
}

std::int64_t Clock::FrameCount() {
  return frames;
}

DateTime Clock::LocalNow() {
  return setNow ? setNow->AddSeconds(unscaledTime - setAt) : UtcNow() + UtcOffset();
}

DateTime Clock::UtcNow() {
  if (setNow) return LocalNow() - UtcOffset();
  if (systemNow == 0) systemNow = SystemNow();
  return DateTime::FromUnix(systemNow);
}

TimeSpan Clock::UtcOffset() {
  std::time_t now = std::time(nullptr);
  tm local;
  localtime_r(&now, &local);
  return TimeSpan::FromSeconds(static_cast<double>(local.tm_gmtoff));
}

// The native library asks the system for the zone, and has to get the same answer.
void Clock::SetLocalNow(const DateTime& now) {
  if (!setNow) {
    setenv("TZ", "JST-9", 1);
    tzset();
  }
  setNow = now;
  setAt = unscaledTime;
}

double Clock::SteadyNow() {
  timespec now;
  clock_gettime(CLOCK_BOOTTIME, &now);
  return now.tv_sec + now.tv_nsec * 1e-9;
}

void Clock::SetFrameRate(int framesEachSecond) {
  fastestFrames = framesEachSecond;
}

Clock::RealWork::RealWork() {
  ++realWork;
}

Clock::RealWork::~RealWork() {
  --realWork;
}

void Clock::UseRealTime() {
  stepSeconds = 0;
}

void Clock::UseFixedSteps(double secondsEachFrame) {
  stepSeconds = secondsEachFrame;
  if (!setNow) SetLocalNow(LocalNow());
}

void Clock::BeginFrame() {
  if (lastFrame < 0) lastFrame = SteadyNow();
  if (stepSeconds > 0 && realWork > 0) SleepUntil(lastFrame + stepSeconds);
  if (stepSeconds == 0 && fastestFrames > 0) SleepUntil(lastFrame + 1. / fastestFrames);
  double now = SteadyNow();
  double passed = stepSeconds > 0 ? stepSeconds : now - lastFrame;
  double scaled = Flow(std::min(passed, longestStep));
  lastFrame = now;
  systemNow = SystemNow();
  ++frames;
  unscaledTime += passed;
  gameTime += scaled;
  unscaledDelta = static_cast<float>(passed);
  delta = static_cast<float>(scaled);
}
