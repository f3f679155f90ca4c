// The engine's clocks. All but SteadyNow stand still within a frame. Headless, a frame takes no real time and
// the date is fixed, so that hours pass in milliseconds; while a request, a connection or a worker is open
// they run no faster than real time.
#pragma once

#include <cstdint>

#include "engine/base/DateTime.h"

namespace Clock {

// Game time: seconds since start, times the time scale. At scale 0 it stops, and with it every wait and
// time-out.
double GameTime();
float Delta();
float TimeScale();
void SetTimeScale(float scale);
// It stands still for so many real seconds, as when a blow lands, and then runs a little faster until it is
// where it would have been. Its scale stays as it is.
void Hold(double seconds);

// The same without the scale.
double UnscaledTime();
float UnscaledDelta();
std::int64_t FrameCount();

// Wall clock: the machine's, or the one that was set, which is nine hours ahead of UTC on every machine.
DateTime LocalNow();
DateTime UtcNow();
TimeSpan UtcOffset();  // with daylight saving

// Seconds that also count while the machine sleeps, for connection time-outs.
double SteadyNow();

// While one exists, the clocks run no faster than real time: for requests, connections and workers.
class RealWork {
 public:
  RealWork();
  RealWork(const RealWork&) = delete;
  ~RealWork();
};

// At most so many frames a second in real time; 0 sets no limit.
void SetFrameRate(int framesEachSecond);

// For the program's start, scripts and tests.
void UseRealTime();
void UseFixedSteps(double secondsEachFrame);
void SetLocalNow(const DateTime& now);  // the wall clock goes on from there, with the unscaled time
void BeginFrame();                      // called by World::Frame only

}  // namespace Clock
