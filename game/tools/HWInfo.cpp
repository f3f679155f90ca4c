/*
 * Asks two Java classes of the phone's package about the processor and the storage and turns the
 * answers into plain numbers and text. The public functions for numbers, apart from the system's
 * version, go through Once, which remembers an answer under its question; the processor's name has
 * a store of its own.
 */
#include "game/tools/HWInfo.h"

#include <map>

#include "engine/base/Numbers.h"
#include "engine/device/AndroidBridge.h"
#include "game/ui/Util.h"

namespace HWInfo {

namespace {

constexpr const char *processor = "com.DefaultCompany.HWInfo.CPUInfo",
                     *memory = "com.DefaultCompany.HWInfo.MemoryInfo";

template <class T>
T Ask(const char* what, const char* question) {
  return AndroidBridge::FindClass(what)->Call(question).As<T>();
}

Text AskText(const char* question) {
  auto text = Ask<Ref<AndroidObject>>(processor, question);
  return text ? Util::AStringToCString(text) : Text();
}

// The low half of the number, as other parts of the system keep it.
std::int64_t AskClock(const char* question) {
  constexpr int unknown = 100;
  int clock = unknown;
  Guarded("the processor's clock", [&] {
    auto number = ParseInt64(AskText(question).View());
    // Keeps the lower 32 bits: 4294967301 becomes 5. Text that is no number, or a negative one,
    // leaves 100, which Once then remembers like any other answer.
    if (number && *number >= 0) clock = static_cast<int>(*number);
  });
  return clock;
}

std::int64_t AskSize(const char* question) {
  // The division drops the remainder, so 1572864 bytes count as 1.
  return Ask<std::int64_t>(memory, question) / (1024 * 1024);
}

std::int64_t AskCount(const char* question) {
  return Ask<int>(processor, question);
}

std::int64_t Once(const char* question, std::int64_t (*ask)(const char*)) {
  // The map is never destroyed, so it can still be used while the program ends. Its keys only
  // point at the question's characters, so callers must pass text that lives as long, such as
  // literals.
  static auto& known = *new std::map<std::string_view, std::int64_t>;
  // A new entry starts as 0, which stands for not known yet; an answer of 0 is therefore asked for
  // again next time.
  std::int64_t& answer = known[question];
  if (!answer) answer = ask(question);
  return answer;
}

}  // namespace

Text getCpuName() {
  static Text cpuName;
  // A missing answer stays none and is asked for again on the next call; the caller gets ""
  // meanwhile.
  if (cpuName.IsNone()) cpuName = AskText("getCpuName");
  return cpuName.IsNone() ? Text("") : cpuName;
}
std::uint32_t getCpuCoreNumber() {
  return static_cast<std::uint32_t>(Once("getNumCores", AskCount));
}
int getCpuMaxFre() {
  return static_cast<int>(Once("getMaxCpuFreq", AskClock));
}
int getCpuCurFre() {
  return static_cast<int>(Once("getCurCpuFreq", AskClock));
}

std::int64_t getRomTotleMemSize() {
  return Once("getRomTotleMemSize", AskSize);
}
std::int64_t getRoamAvaliableMemSize() {
  return Once("getRomAvailableMemSize", AskSize);
}
std::int64_t getSDTotleMemSize() {
  return Once("getSDTotleMemSize", AskSize);
}
std::int64_t getSDAvaliableMemSize() {
  return Once("getSDAvailableMemSize", AskSize);
}

int getSDKVersion() {
  return Ask<int>(memory, "getSDKVersion");
}

}  // namespace HWInfo
