#include "game/tools/HWInfo.h"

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
int AskClock(const char* question) {
  constexpr int unknown = 100;
  int clock = unknown;
  Guarded("the processor's clock", [&] {
    auto number = ParseInt64(AskText(question).View());
    if (number && *number >= 0) clock = static_cast<int>(*number);
  });
  return clock;
}

std::int64_t AskSize(const char* question) {
  return Ask<std::int64_t>(memory, question) / (1024 * 1024);
}

template <class T, class Call>
T Once(T& kept, Call ask) {
  if (!kept) kept = ask();
  return kept;
}

}  // namespace

Text getCpuName() {
  static Text cpuName;
  if (cpuName.IsNone()) cpuName = AskText("getCpuName");
  return cpuName.IsNone() ? Text("") : cpuName;
}
std::uint32_t getCpuCoreNumber() {
  static std::uint32_t cpuCoreNum = 0;
  return Once(cpuCoreNum, [] { return static_cast<std::uint32_t>(Ask<int>(processor, "getNumCores")); });
}
int getCpuMaxFre() {
  static int maxFre = 0;
  return Once(maxFre, [] { return AskClock("getMaxCpuFreq"); });
}
int getCpuCurFre() {
  static int curFre = 0;
  return Once(curFre, [] { return AskClock("getCurCpuFreq"); });
}

std::int64_t getRomTotleMemSize() {
  static std::int64_t romTotleMemSize = 0;
  return Once(romTotleMemSize, [] { return AskSize("getRomTotleMemSize"); });
}
std::int64_t getRoamAvaliableMemSize() {
  static std::int64_t romAvaMemSize = 0;
  return Once(romAvaMemSize, [] { return AskSize("getRomAvailableMemSize"); });
}
std::int64_t getSDTotleMemSize() {
  static std::int64_t sdTotleMemSize = 0;
  return Once(sdTotleMemSize, [] { return AskSize("getSDTotleMemSize"); });
}
std::int64_t getSDAvaliableMemSize() {
  static std::int64_t sdAvaMemSize = 0;
  return Once(sdAvaMemSize, [] { return AskSize("getSDAvailableMemSize"); });
}

int getSDKVersion() {
  return Ask<int>(memory, "getSDKVersion");
}

}  // namespace HWInfo
