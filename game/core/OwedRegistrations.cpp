#include "game/core/OwedRegistrations.h"

#include <iterator>

namespace {

constexpr const char* owed[] = {
    // A RedTip for each system whose button shows that something waits.
    "Conquer, CardReborn: ConquerSys::CheckShowRedTips",

};

}  // namespace

Nothing OwedRegistrations() {
  static const std::string what = std::to_string(std::size(owed)) + " red tips and resets of features";
  return NotBuilt(what);
}
