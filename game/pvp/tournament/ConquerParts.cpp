/*
 * Small helpers that turn tournament records into what several screens show: hero heads, marks of
 * victory, portraits and times. They keep no state between calls.
 */
#include "game/pvp/tournament/ConquerParts.h"

#include "abi/CompetitionEnums.h"
#include "engine/base/Numbers.h"
#include "engine/draw/Theme.h"
#include "engine/scene/GameObject.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/native/Client.h"
#include "game/native/config/HeroData.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/widgets/NormalCardHeadUI.h"

namespace {

// Pairs sprite names with others: momentum_16 and momentum_17, which ShowOutcome sets, go with Win
// and Lose.
const Theme::Names names{{"momentum_2", "tab1_2"}, {"momentum_3", "tab1_1"},  {"momentum_16", "Win"},
                         {"momentum_17", "Lose"},  {"momentum_19", "tab1_2"}, {"momentum_20", "tab1_1"},
                         {"box1", "Chest_Bronze"}};

}  // namespace

Ref<NormalCardHeadData> HeadOf(const SConquerCardInfo& card, const Text& player) {
  return PubMethod::InTeamOf(player, PubMethod::GetNormalCardHeadData(GameClient::getCardData(card.card_sid_),
                                                                      card.star_, card.rank_, card.level_));
}

// Any status other than the default and victory is drawn as a defeat.
void ShowOutcome(const Ref<Sprite>& mark, int status) {
  mark->Owner()->SetActive(status != EConquerUnitStatus_Default);
  mark->SetSpriteName(status == EConquerUnitStatus_Victory ? "momentum_16" : "momentum_17");
}

void ShowPortrait(const Ref<GameObject>& root, int head_icon_id) {
  PubMethod::ShowPlayerHeadBox(head_icon_id, root->FindComponent<Sprite>("Sprite_BackGroundQuality"), nullptr,
                               root->FindComponent<Sprite>("Sprite_VipBg"));
  auto portrait = root->FindComponent<TextureWidget>("Texture_LeadIcon");
  // The widget's own texture is cleared, as the picture is given by the material.
  portrait->SetMainTexture(nullptr);
  portrait->SetMaterial(PubMethod::GetPlayerIconMaterialById(head_icon_id));
}

// Two digits are kept by padding: 9:05 becomes "09" and "05".
TimeOfDay::TimeOfDay(std::int64_t time) {
  DateTime date = GameClient::getDateTime(static_cast<double>(time));
  hour = ToText(date.Hour(), "00");
  minute = ToText(date.Minute(), "00");
  // "this->" is needed, since the local date hides the member of the same name.
  this->date = Lang(3584, {date.Month(), date.Day()});  // "{0}/{1}"
}
