/*
 * Each work runs on a detached thread that shares a State with its Worker, so the last of them to
 * go frees it; a count of running threads lets HoldFrames block until none is left.
 */
#include "engine/device/Worker.h"

#include <atomic>
#include <optional>
#include <thread>

#include "engine/scene/Clock.h"
#include "engine/scene/World.h"

namespace {

std::atomic<int> running = 0;

}  // namespace

struct Worker::State {
  std::atomic<bool> alive = true;
  std::string error;
  std::optional<Clock::RealWork> realWork{std::in_place};
};

Worker::Worker(std::function<void()> work) : m_state(std::make_shared<State>()) {
  ++running;
  std::thread([state = m_state, work = std::move(work)]() mutable {
    try {
      work();
    } catch (const std::exception& error) {
      state->error = error.what();
    }
    work = nullptr;  // what it held is given back before anybody hears of the end
    state->realWork.reset();
    // Comes after the error is stored: Error() reads the string only once this is false, so both
    // threads never touch it together.
    state->alive = false;
    --running;
    running.notify_all();
  }).detach();
}

bool Worker::IsAlive() const {
  return m_state->alive;
}

Text Worker::Error() const {
  return IsAlive() ? Text("") : Text(m_state->error);
}

void Worker::HoldFrames() {
  World::On(Phase::Input, [] {
    for (int left; (left = running) > 0;) running.wait(left);
  });
}
