#include "engine/base/Ref.h"

#include <cxxabi.h>

#include <cstdlib>
#include <vector>

namespace {

std::vector<LiveCount*>& Counts() {
  static auto* counts = new std::vector<LiveCount*>();
  return *counts;
}

// What stays in the place of an object that is still referred to when its memory is due, since its
// constructor threw after handing it out, or its destructor handed it out: gone, and never freed.
class Remains : public Shared {
 public:
  Remains() { SetGone(); }
};
Shared* outlived = nullptr;  // the object just ended, if it leaves remains

// Objects of one size lie side by side, since those that are alike are looked at one after another: large
// screens then take half the time. Each thread has free places of its own.
constexpr std::size_t kStep = 16, kBlock = 64 * 1024;
#ifdef __SANITIZE_ADDRESS__  // it tells of uses after the end
constexpr std::size_t kLargest = 0;
#else
constexpr std::size_t kLargest = 1024;
#endif
struct Place {
  Place* next;
};
thread_local Place* freePlaces[kLargest / kStep + 1];

void* TakePlace(std::size_t size) {
  if (size <= kLargest) {
    std::size_t steps = (size + kStep - 1) / kStep, each = steps * kStep;
    Place*& first = freePlaces[steps];
    if (!first) {
      char* block = static_cast<char*>(::operator new(kBlock));
      for (std::size_t at = kBlock / each * each; at > 0; at -= each)
        first = ::new (block + at - each) Place{first};
    }
    return std::exchange(first, first->next);
  }
  return ::operator new(size);
}

void FreePlace(void* memory, std::size_t size) {
  if (size <= kLargest) {
    Place*& first = freePlaces[(size + kStep - 1) / kStep];
    first = ::new (memory) Place{first};
    return;
  }
  ::operator delete(memory, size);
}

}  // namespace

std::string ReadableName(const std::type_info& type) {
  int status = 0;
  char* readable = abi::__cxa_demangle(type.name(), nullptr, nullptr, &status);
  std::string name = status == 0 ? readable : type.name();
  std::free(readable);
  return name;
}

void LiveCount::AddOne() {
  if (!std::exchange(isListed, true)) Counts().push_back(this);
  ++live;
}

std::map<std::string, std::int64_t> LiveObjects() {
  std::map<std::string, std::int64_t> live;
  for (const LiveCount* count : Counts()) {
    if (count->live) live[ReadableName(count->type)] += count->live;
  }
  return live;
}

Shared::~Shared() {
  if (m_count) --m_count->live;
  if (m_back) m_back->object = nullptr;
  ReleaseBack(m_back);
  outlived = m_uses > 1 ? this : nullptr;
}

void* Shared::operator new(std::size_t size) {
  return TakePlace(size);
}

void Shared::operator delete(void* memory, std::size_t size) {
  if (!outlived) return FreePlace(memory, size);
  Shared* remains = ::new (static_cast<void*>(std::exchange(outlived, nullptr))) Remains();
  remains->m_uses = 1 << 30;
}

void Begin(Shared* object, LiveCount& count) {
  object->m_count = &count;
  count.AddOne();
  object->OnNew();
}

void Release(Shared* object) {
  if (!object || --object->m_uses > 0) return;
  if (object->m_back) object->m_back->object = nullptr;
  object->m_uses = 1;
  delete object;
}

BackPoint* PointBack(Shared* object) {
  if (!object->m_back) object->m_back = new BackPoint{object, 1};
  ++object->m_back->uses;
  return object->m_back;
}

void ReleaseBack(BackPoint* point) {
  if (point && --point->uses == 0) delete point;
}

void ThrowNoSuch(const std::type_info& type) {
  Throw("not a " + ReadableName(type));
}

void ThrowNone(const std::type_info& type) {
  Throw("used none where there should be a " + ReadableName(type));
}
