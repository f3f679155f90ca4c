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

}  // namespace

std::string ReadableName(const std::type_info& type) {
  int status = 0;
  char* readable = abi::__cxa_demangle(type.name(), nullptr, nullptr, &status);
  std::string name = status == 0 ? readable : type.name();
  std::free(readable);
  return name;
}

LiveCount::LiveCount(const std::type_info& type) : type(type) {
  Counts().push_back(this);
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
  return ::operator new(size);
}

void Shared::operator delete(void* memory, std::size_t size) {
  if (!outlived) return ::operator delete(memory, size);
  Shared* remains = ::new (static_cast<void*>(std::exchange(outlived, nullptr))) Remains();
  remains->m_uses = 1 << 30;
}

void Delete(Shared* object) {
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
