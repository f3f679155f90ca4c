#include "engine/base/Ref.h"

#include <cxxabi.h>

#include <cstdlib>
#include <vector>

namespace {

std::vector<LiveCount*>& Counts() {
  static auto* counts = new std::vector<LiveCount*>();
  return *counts;
}

std::string ReadableName(const std::type_info& type) {
  int status = 0;
  char* readable = abi::__cxa_demangle(type.name(), nullptr, nullptr, &status);
  std::string name = status == 0 ? readable : type.name();
  std::free(readable);
  return name;
}

}  // namespace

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
}

void Delete(Shared* object) {
  if (object->m_back) {
    object->m_back->object = nullptr;
    ReleaseBack(std::exchange(object->m_back, nullptr));
  }
  object->m_uses = 1 << 30;  // the destructor may hand the object out for a moment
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

void ThrowNone(const std::type_info& type) {
  Throw("used none where there should be a " + ReadableName(type));
}
