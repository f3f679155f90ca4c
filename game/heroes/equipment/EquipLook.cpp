/*
 * Joins a piece of equipment with its config rows and turns them into what the views print:
 * coloured name, icon, level, stars and attribute lines. A look is built first and tested, since
 * the functions that print it read its rows directly. Raw properties pass through
 * EquipAttribute::Of, which settles whether a value is a share before writing it, and AttributesOf
 * collects the printable ones. The cost functions at the end walk the same strengthening rows to
 * price growth.
 */
#include "game/heroes/equipment/EquipLook.h"

#include "abi/CommonRecords.h"
#include "abi/HeroEnums.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "game/config/LanguageMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/native/Client.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/HeroData.h"
#include "game/ui/VNPropIconDataMap.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/widgets/Stars.h"

using namespace GameClient;
using namespace Widgets;

EquipLook::EquipLook(const Ref<Equip>& piece) : piece(piece) {
  // Without a piece the rows stay empty, so the look tests as false.
  if (!piece) return;
  conf = getEquipConf(piece->id_);
  level = getEquipStrengthenByID(piece->id_, piece->level_);
  star = getEquipAwakenByID(piece->id_, piece->star_);
}

Text EquipLook::Name(bool awakened) const {
  int quality = level->display_qual_;
  return Str("[", PubMethod::GetQualityStringColor(quality), "]", awakened ? conf->nameAwaken_ : conf->name_,
             PubMethod::GetRealNameByQuality("", quality), "[-]");
}

// --- What it gives.

EquipAttribute EquipAttribute::Of(const SPropEntity& property) {
  EquipAttribute attribute;
  auto icons = VNLocalDataManager::GetLocalDataMap<VNPropIconDataMap>();
  Text name = property.attri_index_ ? getPropName(property.attri_index_) : Text();
  // Returned here, the attribute still has no name, which is how AttributesOf knows to skip it.
  if (!icons || name.IsEmpty()) return attribute;
  attribute.index = property.attri_index_;
  // Two properties count as shares by their name, whatever their value type says.
  attribute.isShare = name == "final_add_damage_rate_" || name == "final_minus_damage_rate_" ||
                      property.value_type_ == EPropOpType_Per || property.value_type_ == EPropOpType_BasePer;
  attribute.name = LanguageMap::Named(name);
  if (auto row = icons->GetPropIconData(name)) attribute.icon = row->m_icon;
  // Written depends on isShare, so this has to come after it is set.
  attribute.value = attribute.Written(property.attri_value_);
  return attribute;
}

double EquipAttribute::Written(double raw) const {
  if (!isShare) return std::trunc(raw);
  // Cuts to two decimals instead of rounding: 0.12345 becomes 1234 and then 12.34.
  return static_cast<int>(static_cast<float>(raw) * 10000) / 100.0;
}

constexpr int attributeLines = 4;

std::vector<EquipAttribute> AttributesOf(const Equip& piece) {
  std::vector<EquipAttribute> attributes;
  for (const auto& property : piece.attrs_) {
    auto attribute = EquipAttribute::Of(*property);
    // Nameless properties use up no line; named ones after the fourth are dropped.
    if (!attribute.name.IsNone() && std::ssize(attributes) < attributeLines) attributes.push_back(attribute);
  }
  return attributes;
}

void ShowAttributes(const Ref<GameObject>& view, const char* lines,
                    const std::vector<EquipAttribute>& attributes) {
  for (int i = 0; i < attributeLines; ++i) {
    auto line = view->Find(Str(lines, i));
    bool isUsed = i < std::ssize(attributes);
    line->SetActive(isUsed);
    if (!isUsed) continue;
    SetSprite(line, "Sprite_PropIcon", attributes[i].icon);
    SetText(line, "Label_Name", Str(attributes[i].name, "："));
    SetText(line, "Label_Num", attributes[i].WithSign(attributes[i].value));
  }
}

// --- Cells.

void ShowEquip(const Ref<GameObject>& cell, const EquipLook& look, bool awakened, int stars) {
  // The rows are used unchecked, so callers pass only a look that has tested as true.
  SetSprite(cell, "Sprite_QualityBox", PubMethod::GetQualityBGName(look.level->display_qual_, 1, false));
  SetSprite(cell, "Sprite_ItemIcon", look.Icon(awakened));
  SetText(cell, "Label_Lv", Str("+", look.level->display_level_));
  ShowStars(cell, stars);
}

// --- Costs.

Ref<SCostEntity> MoneyOf(const List<Ref<SCostEntity>>& costs) {
  return costs.Find([](const Ref<SCostEntity>& cost) { return cost->type_ != ECostType_Item; });
}

// Climbs row by row, paying for a level only when the experience covers it in full. If each level
// takes 100 experience and 50 coins, 250 experience pays for two levels and returns 100, with 50
// experience left unused. With a `most` of 80 the second level would bring the sum to 100, so 50
// is returned.
int CostOfLevels(const Equip& piece, int level, int experience, int heroLevel, std::int64_t most) {
  int sum = 0;
  for (;; ++level) {
    auto row = getEquipStrengthenByID(piece.id_, level);
    // A row without experience to gain ends the climb too; otherwise it would cost no experience
    // and the loop could run on.
    if (!row || row->break_mark_ || row->exp_ <= 0 || experience < row->exp_) return sum;
    if (row->leader_level_limit_ > PlayerLevel() || row->card_level_limit_ > heroLevel) return sum;
    auto cost = MoneyOf(row->getCosts());
    int price = cost ? cost->value_ : 0;
    if (sum + price > most) return sum;
    sum += price;
    experience -= row->exp_;
  }
}

int PlayerLevel() {
  return game_client_->player_->player_level_;
}
