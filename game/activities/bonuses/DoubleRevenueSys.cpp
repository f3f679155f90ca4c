/*
 * Keeps which system gives double and until when, as the server's event tells it. The welfare
 * page, its button and the badges in other screens all read the same system number, so one event
 * changes them together. Entering the page sets the seen mark that ends its reward hint.
 */
#include "game/activities/bonuses/DoubleRevenueSys.h"

#include <algorithm>

#include "abi/ActivityEnums.h"
#include "abi/PlayerRecords.h"
#include "game/activities/hub/GoFromWelfare.h"
#include "game/activities/hub/WelfareSysManager.h"
#include "game/core/VornCore.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/native/events/ActivityEvents.h"
#include "game/ui/Say.h"
#include "game/ui/ShownWhile.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/dialogs/SystemWindowTypes.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

namespace {

const WelfareTab revenueTab({ActivityType_DoubleDropActivity}, &DoubleRevenueSys::GetInstance,
                            WelfareTab::HubOnly);

constexpr const char* revenueSeen = "DoubleRevenue";

// Both parts of the campaign begin on the same map.
constexpr std::pair<int, ELimitSystemType> places[] = {
    {ELimitSystemType_FieldNormal, ELimitSystemType_FieldNormal},
    {ELimitSystemType_FieldHard, ELimitSystemType_FieldNormal},
    {ELimitSystemType_Expedition, ELimitSystemType_Expedition},
    {ELimitSystemType_SkillActivityNoPhysic, ELimitSystemType_SkillActivity},
    {ELimitSystemType_SkillActivityNoMgic, ELimitSystemType_SkillActivity},
    {ELimitSystemType_SkillActivityNoMan, ELimitSystemType_SkillActivity},
    {ELimitSystemType_EquipActivity, ELimitSystemType_EquipActivity},
    {ELimitSystemType_RuneActivity, ELimitSystemType_RuneActivity},
    {ELimitSystemType_GeneralStory, ELimitSystemType_GeneralStory}};

}  // namespace

DoubleRevenueSys::DoubleRevenueSys() : NoticePage(513, "DoubleRevenueSysPrefab/DoubleRevenuePrefab") {
  // The handler is in place before the question is sent, so the answer finds it.
  On(ServerEvents::handleDoubleDropActivityData, &DoubleRevenueSys::handleDoubleDropActivityData);
  VornCore::HandleGMCmd("getDoubleDropActivityInfo");
}

bool DoubleRevenueSys::Opened(ActivityType type) {
  // The handler passes true as the open flag whatever the event says, so the time left has to
  // decide as well.
  return NoticePage::Opened(type) && SecondsLeft() > 0;
}
bool DoubleRevenueSys::HaveReward(ActivityType type) {
  return Opened(type) && !WasSeen(revenueSeen);
}
void DoubleRevenueSys::Enter(ActivityType type) {
  NoticePage::Enter(type);
  SetSeen(revenueSeen);
}

void DoubleRevenueSys::Draw() {
  NoticePage::Draw();
  // "Today {0} gives twice as much"
  if (auto system = NewSysOpenDialog::GetSysInfo(static_cast<ELimitSystemType>(sysType)))
    Widgets::SetText(m_root, "Label_Description", Lang(10623, {system->system_name_}));
}

// The badge's condition asks the manager anew instead of keeping its present system, so a badge
// made before the event appears once the numbers match. The wanted system is captured by value
// because the condition outlives this call.
void DoubleRevenueSys::Mark(const Ref<GameObject>& screen, const char* tree, int system, Vec3 at) {
  auto badge = PubMethod::GetInstanceGObyPath(Str("DoubleRevenueSysPrefab/", tree), screen);
  badge->SetLocalPosition(at);
  ShowWhile(badge, [system] { return GetInstance()->sysType == system; });
}

void DoubleRevenueSys::OnClickGoBtn() {
  constexpr int buyingCoins = 127;
  // Buying coins is a dialog and not a place, so it is handled before the table is searched.
  if (sysType == buyingCoins)
    return PublicDialogSys::GetInstance()->ShowSysTypeDialog(ESysTypeDialog::MoneyToCoin);
  // The first of each pair is the system the server names, the second is where to go: FieldHard is
  // found in the second pair and leads to FieldNormal.
  auto place = std::find_if(std::begin(places), std::end(places),
                            [this](auto& known) { return known.first == sysType; });
  // This is also the way out for 0, when no system is doubled: the welfare screen just closes.
  if (place == std::end(places)) return WelfareSysManager::GetInstance()->hide();
  GoFromWelfare({place->second});
}

void DoubleRevenueSys::handleDoubleDropActivityData(std::int32_t, std::int64_t begin, std::int64_t end,
                                                    std::int32_t secondsLeft, std::int32_t system) {
  TakeTimes(true, begin, end, secondsLeft);
  sysType = system;
}
