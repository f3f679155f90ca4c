#include "engine/draw/Reader.h"

#include <algorithm>
#include <atomic>
#include <memory>
#include <thread>

#include "engine/base/Error.h"
#include "engine/device/Worker.h"

namespace {

struct File {
  File(std::size_t pixels, Picture::Read read) : pixels(pixels), read(std::move(read)) {}

  const std::size_t pixels;
  const Picture::Read read;
  std::atomic<bool> isReadAhead = false;  // just now, before a frame needs it
  // What a worker made of it, until the picture takes that.
  bool isRead = false;
  std::vector<Pixel> rows;
  std::string error;

  void ReadNow() {
    try {
      rows = read();
    } catch (const std::exception& thrown) {
      error = thrown.what();
    }
    isRead = true;
  }
};
using Files = std::vector<std::shared_ptr<File>>;

Files missing;  // in the last frame that was tried
std::vector<Ref<Worker>> workers;
bool mayWait = false;    // while a frame is painted
bool goesAhead = false;  // nobody needs the pixels yet
std::size_t atOnce = 0;  // so many pixels it reads by itself, which takes no longer than trying again
std::size_t worked = 0;  // on so many it has

bool AreReading() {
  return !std::ranges::all_of(workers, &Worker::IsDone, &Ref<Worker>::Get);
}

std::vector<Pixel> Take(const std::shared_ptr<File>& file) {
  bool isFree = !file->isReadAhead && !AreReading();
  if (goesAhead && isFree && !file->isRead) {
    file->isReadAhead = true;
    New<Worker>([file] { file->ReadNow(), file->isReadAhead = false; });
  }
  if (goesAhead || (mayWait && file->isReadAhead)) throw Reader::Pending();
  if (isFree && std::exchange(file->isRead, false)) {
    if (!file->error.empty()) Throw(file->error);
    return std::exchange(file->rows, {});
  }
  if (!mayWait) return file->read();
  if (file->pixels > atOnce) {
    if (std::ranges::find(missing, file) == missing.end()) missing.push_back(file);
    throw Reader::Pending();
  }
  atOnce -= file->pixels;
  return file->read();
}

void ReadMissing() {
  std::size_t most = std::max(std::thread::hardware_concurrency(), 1u);
  auto next = std::make_shared<std::atomic<std::size_t>>(0);
  workers.clear();
  while (workers.size() < std::min(missing.size(), most)) {
    workers.push_back(New<Worker>([next, files = missing] {
      for (std::size_t i; (i = (*next)++) < files.size();) files[i]->ReadNow();
    }));
  }
}

}  // namespace

void Reader::Paint(const std::function<void()>& frame) {
  if (AreReading()) return;
  Files ready = std::exchange(missing, {});
  struct Waiting {
    Waiting() { mayWait = true, atOnce = 1 << 18, worked = 0; }
    ~Waiting() { mayWait = false; }
  };
  Try([&] {
    Waiting waiting;
    frame();
  });
  // What the frame didn't take, it doesn't need any more.
  for (auto& file : ready) file->isRead = false, file->rows = {};
  if (!missing.empty()) ReadMissing();
}

void Reader::ReadAhead(Picture& picture) {
  goesAhead = true;
  Try([&] { picture.Rows(); });
  goesAhead = false;
}

void Reader::TakeTurn(std::size_t pixels) {
  constexpr std::size_t much = 2 << 20;
  if (mayWait && std::exchange(worked, worked + pixels) > much) throw Pending();
}

Picture::Read Reader::OnAnyThread(std::size_t pixels, Picture::Read read) {
  return [file = std::make_shared<File>(pixels, std::move(read))] { return Take(file); };
}
