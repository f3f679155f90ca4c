// How one comes to the live duels, of which one kind is held at a time.
#include "abi/ActivityEnums.h"
#include "game/core/GameEvent.h"
#include "game/lobby/screen/InLobby.h"
#include "game/native/Client.h"
#include "game/native/config/ClientData.h"
#include "game/native/model/Player.h"
#include "game/pvp/liveduels/PVPSys.h"
#include "game/pvp/liveduels/PVPSysPara.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

using PVPNew::EPVPSysType;
using PVPNew::PVPSys;

Ref<ChangeSysPara> RequestFor(EPVPSysType type) {
  return New<PVPNew::PVPSysPara>(true, ToInt(type), PVPNew::EPVPEnterState::Normal);
}
// All three open the same subsystem; the type inside the request tells it which kind is wanted.
const SystemEntry entries[] = {
    {ELimitSystemType_HuLao, ESubSys::PVPSystem, 0, [] { return RequestFor(EPVPSysType::HuLao); }},
    {ELimitSystemType_KaoShangSanJun, ESubSys::PVPSystem, 1,
     [] { return RequestFor(EPVPSysType::FeastTheArmy); }},
    {ELimitSystemType_DianFeng, ESubSys::PVPSystem, 2, [] { return RequestFor(EPVPSysType::TopGenerals); }}};

// Gives the reason why this kind of duel can't be entered, or an empty text if there is none, as
// when m_pvpOpenInfo is null. A closing by the server comes first, then another kind being held,
// and the hours last: if DianFeng is held, HuLao gets text 3604 at whatever hour.
template <ELimitSystemType duel>
Text Refusal() {
  auto held = PVPSys::m_pvpOpenInfo;
  if (!held) return "";
  Text closed = PubMethod::IsServerCloseSys(held->limitType, false);
  if (!closed.IsEmpty()) return closed;
  if (held->limitType != duel) return Lang(3604);  // "Another contest is on now"
  DateTime now = server_time();
  // Both ends belong to the opening: from 12:00 to 14:00, 14:00:00 is still open and a second
  // later is refused. Type None is refused even within the hours.
  if (held->type != EPVPSysType::None && held->openTime <= now && now <= held->closeTime) return "";
  // "Open from {0} to {1}"
  return Lang(3605, {held->openTime.ToText("HH:mm"), held->closeTime.ToText("HH:mm")});
}
// One instance of Refusal for each kind, as the kind is a template argument and not passed in the
// call.
const OpenRule rules[] = {
    {ELimitSystemType_HuLao, &Refusal<ELimitSystemType_HuLao>, OpenRule::OfTheRule},
    {ELimitSystemType_KaoShangSanJun, &Refusal<ELimitSystemType_KaoShangSanJun>, OpenRule::OfTheRule},
    {ELimitSystemType_DianFeng, &Refusal<ELimitSystemType_DianFeng>, OpenRule::OfTheRule}};

// Visibility and target both hang on m_pvpOpenInfo, which InitPvpOpenInfo renews on arrival and at
// each handleReportPvpMatch. It is read anew and tested for null in both places.
const InLobby button({.button = "Button_RealTimePvp",
                      .opens =
                          [] {
                            if (auto held = PVPSys::m_pvpOpenInfo) WalkToHostOf(held->limitType);
                          },
                      .isShown =
                          [] {
                            auto held = PVPSys::m_pvpOpenInfo;
                            return held && PubMethod::CheckSysOpen(held->limitType, true);
                          },
                      .hears = {{"handleReportPvpMatch",
                                 [](const FromServerData&) { PVPSys::InitPvpOpenInfo(); }}},
                      .arrives = &PVPSys::InitPvpOpenInfo});

}  // namespace
