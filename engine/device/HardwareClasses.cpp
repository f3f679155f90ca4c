// The two classes of the phone's package that tell about its processor and its storage, answered from what
// this machine says of itself.
#include <filesystem>

#include "engine/device/AndroidBridge.h"
#include "engine/device/Device.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"

namespace {

// The value in a line like "cpu MHz : 2400.000".
Text ProcessorFact(std::string_view name) {
  List<Text> lines = Files::ReadLines("/proc/cpuinfo");
  Text line = lines ? lines.Find([name](const Text& line) { return line.StartsWith(name); }) : Text();
  return line.Sub(line.Find(":") + 1).Trim();
}

// The platform's own texts are objects.
Ref<AndroidObject> TextObject(const Text& text) {
  return New<AndroidObject>(AndroidObject::Operations{{"toCharArray", text}});
}

Ref<AndroidObject> ProcessorName() {
  return TextObject(ProcessorFact("model name"));
}

// In kHz; machines without a governor only tell their clock in MHz.
Ref<AndroidObject> ClockIn(const char* file) {
  Text told = Files::Read(Str("/sys/devices/system/cpu/cpu0/cpufreq/", file));
  if (!told.IsNone()) return TextObject(told.Trim());
  double megahertz = std::atof(ProcessorFact("cpu MHz").CStr());
  return TextObject(megahertz > 0 ? Str(static_cast<std::int64_t>(megahertz * 1000)) : "");
}

Ref<AndroidObject> MostClock() {
  return ClockIn("cpuinfo_max_freq");
}

Ref<AndroidObject> ClockNow() {
  return ClockIn("scaling_cur_freq");
}

std::int64_t StorageSize() {
  return static_cast<std::int64_t>(std::filesystem::space(Paths::Home().View()).capacity);
}

std::int64_t StorageLeft() {
  return static_cast<std::int64_t>(std::filesystem::space(Paths::Home().View()).available);
}

const AndroidObject::Operations processor = {
    {"getCpuName", &ProcessorName},
    {"getNumCores", &Device::ProcessorCount},
    {"getMaxCpuFreq", &MostClock},
    {"getCurCpuFreq", &ClockNow},
};
const AndroidObject::Operations memory = {
    {"getSDKVersion", 0},  // this platform has no such version
    {"getRomTotleMemSize", &StorageSize},
    {"getRomAvailableMemSize", &StorageLeft},
    {"getSDTotleMemSize", &StorageSize},
    {"getSDAvailableMemSize", &StorageLeft},
};

AndroidBridge::StandIn standIns[] = {{"com.DefaultCompany.HWInfo.CPUInfo", processor},
                                     {"com.DefaultCompany.HWInfo.MemoryInfo", memory}};

}  // namespace
