/*
 * Lays the rewards out in a circle and turns an arrow to the one the server has drawn. SetData
 * places the icons, PlayRoulette starts the turning, Update moves the highlight along with the
 * arrow, and ArrowTweenCallback tells the owner that it has stopped. A reward's position in the
 * list is also its field on the wheel, and the server's index is read the same way. m_playing
 * marks the time of the turning.
 */
#include "game/activities/lots/RouletteSysUI.h"

#include <cmath>
#include <numbers>

#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "engine/ui/Label.h"
#include "engine/ui/TweenRotation.h"
#include "game/activities/common/RunningActivity.h"
#include "game/activities/hub/WelfareSysManager.h"
#include "game/core/VornCore.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace VNCommonFunc;

namespace {

constexpr int wheelFields = 12;
constexpr float degreesOfField = 360.f / wheelFields, radius = 197, secondsOfSpin = 10;

// The first at the top, the others clockwise.
Vec3 PlaceOnWheel(int field) {
  // Sine gives x and cosine y, which puts field 0 at the top: field 3 lies at 90 degrees, so at
  // (197, 0), the far right.
  float angle = static_cast<float>(field) * degreesOfField * std::numbers::pi_v<float> / 180;
  return {std::sin(angle) * radius, std::cos(angle) * radius, 0};
}

}  // namespace

RouletteSysUI::RouletteSysUI(Back<RouletteSys> owner)
    : m_owner(owner),
      m_root(PubMethod::OnScreen("RouletteSys/RoulettePanel")),
      m_arrow(GetComponentByName<TweenRotation>(m_root, "Arrow_Joint")),
      m_rewards(m_root->Find("Reward_Items")) {
  AddBtnMsg(m_root, "Btn_Close",
            {this, [this](Ref<GameObject>) { m_owner->OnClickBtn(ERouletteBtnType::eClose); }});
  CloseWith(GameClient::ActivityType_Roulette, m_root,
            {this, [this] { m_owner->OnClickBtn(ERouletteBtnType::eClose); }});
  AddBtnMsg(m_root, "Btn_Play", {this, [this](Ref<GameObject>) {
                                   // A second spin has to wait until ArrowTweenCallback has
                                   // cleared m_playing.
                                   if (!m_playing) m_owner->OnClickBtn(ERouletteBtnType::ePlay);
                                 }});
  m_arrow->SetFinished({this, &RouletteSysUI::ArrowTweenCallback});
  auto row =
      WelfareSysManager::GetInstance()->GetActivityIndexDataByActivityType(GameClient::ActivityType_Roulette);
  if (row) Widgets::SetText(m_root, "Label_Desc", row->description_);
}

void RouletteSysUI::Destroy() {
  if (m_root) std::exchange(m_root, nullptr)->Destroy();
}

void RouletteSysUI::SetData(const RouletteSys::Rewards& rewards, const Text& nextSpin) {
  // Rewards beyond the twelfth are cut from a copy, because the owner keeps the list it passed.
  auto shown = rewards.Copy();
  while (shown.Count() > wheelFields) shown.RemoveAt(wheelFields);
  m_rewards.Show(shown);
  constexpr float scale = 0.73f;  // so that neighbours don't touch
  for (int i = 0; i < m_rewards.Things().Count(); ++i) {
    auto icon = m_rewards[i]->Icon()->BoxGO();
    icon->SetLocalPosition(PlaceOnWheel(i));
    icon->SetLocalScale({scale, scale, 1});
  }
  // New data may come during a spin, and the highlight must then stay on.
  m_root->Find("Sprite_Select")->SetActive(m_playing);
  Widgets::SetText(m_root, "Label_NextReward", nextSpin);
}

void RouletteSysUI::UpdateSec(int secondsLeft) {
  Widgets::SetText(m_root, "Label_Countdown", PubMethod::TimeLeft(secondsLeft));
}

void RouletteSysUI::PlayRoulette(int index) {
  constexpr float turns = 20 * 360;
  m_arrow->ResetToBeginning();
  m_arrow->SetDuration(secondsOfSpin);
  // Negative angles turn clockwise. Index 3 gives -7200 - 90 = -7290 degrees: twenty full turns,
  // then three fields.
  m_arrow->SetTo({0, 0, -turns - degreesOfField * static_cast<float>(index)});
  m_arrow->PlayForward();
  m_playing = true;
  m_root->Find("Sprite_Select")->SetActive(true);
}

// What the arrow passes lights up.
void RouletteSysUI::Update() {
  if (!m_playing) return;
  float turned = 360 - m_arrow->Owner()->LocalEuler().z;
  // Adding a half rounds to the nearest field: z = 270 means 90 turned, 3.5, field 3. At 355
  // turned the sum is 12.33, and the remainder brings 12 back to field 0.
  int field = static_cast<int>(turned / degreesOfField + 0.5f) % wheelFields;
  m_root->Find("Sprite_Select")->SetLocalPosition(PlaceOnWheel(field));
}

void RouletteSysUI::ArrowTweenCallback() {
  m_playing = false;
  m_root->Find("Sprite_Select")->SetActive(false);
  m_arrow->ResetToBeginning();
  m_owner->OnRouletteEnd();
}
