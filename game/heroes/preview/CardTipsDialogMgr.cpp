/*
 * Gathers what is to be told of one hero into a Tips, and builds a window from it. The player's
 * own hero is read from the card bag by OwnHero, another player's from that player's line-up; both
 * end in ShowContent, which doesn't care where the numbers came from. The window and the note on a
 * skill are kept in two static places, so a new one first removes the one before. That note is
 * there only while a skill is pressed.
 */
#include "game/heroes/preview/CardTipsDialogMgr.h"

#include "abi/BattleEnums.h"
#include "abi/HeroRecords.h"
#include "abi/HeroResults.h"
#include "abi/PlayerRecords.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/config/LanguageMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/heroes/preview/HeroCard.h"
#include "game/heroes/skills/SkillDialog.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/SocialData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Heroes.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/VNPropIconDataMap.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Rewards.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/NormalCardHeadUI.h"
#include "game/ui/widgets/UISpriteLabel.h"

using namespace GameClient;
using namespace Widgets;
using VNCommonFunc::AddBtnMsg;
using VNCommonFunc::Trigger;

namespace {

// This order is a contract: Tips::values is read by the same index, and ShowTipsByHeadData fills
// it by position, as health, speed, both attacks, both defences. Whoever moves an entry here must
// move it there too. The brackets belong to the name that is looked up.
constexpr std::array<const char*, 6> properties = {"hp_max_",    "speed_",      "attack_[1]",
                                                   "attack_[2]", "defence_[1]", "defence_[2]"};

// The row may be null when no data was found; AddSkill then leaves the skill out.
struct Skill {
  Ref<SSkillData> row;
  bool isOpen;
};

struct Tips {
  int cardId = 0;
  Ref<SCardData> look;
  Ref<NormalCardHeadData> head;
  int power = 0;
  std::array<double, properties.size()> values{};
  std::vector<Skill> skills;
};

// The one window, and what is told of a skill while it is held.
Ref<GameObject>& Window() {
  // Made at the first call and never deleted, so no destructor runs for it when the program ends.
  static auto* window = new Ref<GameObject>();
  return *window;
}
Ref<GameObject>& SkillTips() {
  static auto* tips = new Ref<GameObject>();
  return *tips;
}

Ref<GameObject> Make(const char* tree, const Ref<GameObject>& parent) {
  return PubMethod::GetInstanceGObyPath(Str("CardTipsDialog/", tree), parent);
}

// --- Skills.

void HideSkill() {
  ::Destroy(SkillTips());
}

void ShowSkill(const SSkillData& skill, int cardId, const Ref<GameObject>& cell) {
  constexpr float above = 50;
  // The note before goes first, since there is only one place to remember it in.
  HideSkill();
  auto tips = SkillTips() = Make("CardTipsDialogSkillTips", VornCore::GetInstance()->GetUICameraGO());
  Widgets::SkillIcon().Show(tips->FindComponent<TextureWidget>("Texture_SkillIcon"), skill.skillIcon_, false);
  SetText(tips, "Label_Name", skill.skillName_);
  SetText(tips, "Label_Level", Lang(386, {skill.skill_show_level_}));  // "Lv.{0}"
  SetText(tips, "Label_Type", Lang(skill.isActive_ == 1 ? 387 : 388));
  auto text = tips->FindComponent<Label>("Label_Desc");
  // Measured before the text is set, as the background must grow by just what the label gains.
  // With a background of 120, an empty label of 20 and a text of 80, it becomes 180 high.
  int empty = text->GetHeight();
  text->SetText(Str("[85d8ff]", skill.getSkillDesc(Me(), cardId)));
  auto background = tips->FindComponent<Sprite>("Sprite_TipsBg");
  background->SetHeight(background->GetHeight() + text->GetHeight() - empty);
  // First on the cell in world space, as the two have different parents, then shifted in local
  // units. A background 300 wide and 180 high moves 150 to the left and 230 up, so the height has
  // to be final by now.
  tips->SetPosition(cell->Position());
  Vec3 beside{background->GetWidth() * -0.5f, background->GetHeight() + above, 0};
  tips->SetLocalPosition(tips->LocalPosition() + beside);
}

void AddSkill(const Skill& skill, int cardId, const Ref<GameObject>& parent) {
  if (!skill.row) return;
  auto cell = Make("CardTipsCardSkill", parent);
  Widgets::SkillIcon().Show(cell->FindComponent<TextureWidget>("Texture_SkillIcon"), skill.row->skillIcon_,
                            !skill.isOpen);
  SetText(cell, "Label_Level", ToText(skill.row->skill_show_level_));
  // The skill is captured by value, because the Tips it comes from is gone long before anybody
  // presses the cell.
  AddBtnMsg(cell, {cell.Get(), [=] { ShowSkill(*skill.row, cardId, cell); }}, Trigger::OnPress);
  AddBtnMsg(cell, {cell.Get(), [] { HideSkill(); }}, Trigger::OnRelease);
}

// --- The window.

void AddProperty(const char* name, double value, const Ref<GameObject>& parent) {
  auto row = Make("CardTipsCardProp", parent);
  auto icons = VNLocalDataManager::GetLocalDataMap<VNPropIconDataMap>();
  // A property without an icon, or a missing map, gives an empty sprite name; the row with name
  // and value is still added.
  auto icon = icons ? icons->GetPropIconData(name) : nullptr;
  SetSprite(row, "Sprite_PropIcon", icon ? icon->m_icon : Text(""));
  SetText(row, "Label_PropName", LanguageMap::Named(name));
  SetText(row, "Label_PropValue", PubMethod::PropertyValue(value));
}

void ShowContent(const Tips& content) {
  // Closes the window before, along with its note on a skill, so that two never stand over each
  // other.
  CardTipsDialogMgr::HideTips();
  auto window = Window() = Make("CardTipsDialog", VornCore::GetInstance()->GetUICameraGO());
  for (const char* close : {"Btn_CloseBg", "Btn_Close"}) {
    AddBtnMsg(window, close, {window.Get(), [] { CardTipsDialogMgr::HideTips(); }});
  }
  auto head = window->Find("NormalCardHeadPrefab");
  New<NormalCardHeadUI>(head)->SetData(content.head, true);
  HeroCard::ShowByTouch(head, content.look);
  window->FindComponent<UISpriteLabel>("FightNumLabel")->SetText(ToText(content.power));
  // Without a row for this id, the three signs stay as the tree has them, and the rest is still
  // shown.
  if (auto row = getCardData(content.cardId)) {
    SetSprite(window, "Sprite_ForceType", PubMethod::GetForceTypeIcon(row->force_type_));
    SetSprite(window, "Sprite_AttackType", PubMethod::GetCardAttackTypeName(row->attack_type_));
    SetSprite(window, "Sprite_AttributeType", NameOf(static_cast<ECardArrtibuteType>(row->attribute_id_)));
  }
  auto rows = window->Find("CardProps"), cells = window->Find("CardSkills");
  for (std::size_t i = 0; i < properties.size(); ++i) AddProperty(properties[i], content.values[i], rows);
  for (const Skill& skill : content.skills) AddSkill(skill, content.cardId, cells);
  // Only when all rows and cells are in, so that the grids place every one of them.
  for (const auto& list : {rows, cells}) list->Get<Grid>()->Reposition();
}

// With isNew, everything is taken as at the start: his first stars, rank 1, level 1, and each
// skill at level 1 and open. Otherwise it comes from the state of the card.
Tips OwnHero(const Ref<GameCard>& card, bool isNew) {
  const SGameCard& state = *card->game_card_;
  Tips content;
  content.cardId = card->card_data_->card_sid_;
  content.look = PubMethod::GetWornLook(card->card_data_);
  content.head = PubMethod::GetNormalCardHeadData(
      card->card_data_, isNew ? card->card_data_->init_star_ : state.card_star_level_,
      isNew ? 1 : state.card_official_rank_, isNew ? 1 : state.card_level_, false, true);
  const Text& name = card->cardName_;
  content.head->CardName = isNew ? name : PubMethod::GetRealNameByQuality(name, state.card_official_rank_);
  std::array<double, UNIT_PROP_MAX> base{}, current{};
  if (isNew) {
    getUnitInitProps(content.cardId, current, content.power);
  } else {
    getUnitProps(content.cardId, base, current);
    content.power = getUnitZhanLi(content.cardId);
  }
  for (std::size_t i = 0; i < properties.size(); ++i) {
    // A name that isn't known gives a negative index; its value then stays 0 instead of reading
    // outside the array.
    int index = getPropIndex(properties[i]);
    if (index >= 0) content.values[i] = current[index];
  }
  auto replacements = PubMethod::GetCardReplaceSkills(card);
  for (auto [slot, unit] : card->official_rank_skill_) {
    const SSkillData& skill = *unit->skill_data_;
    // A replacement for the slot goes before the skill's own row. The row is looked up only when
    // there is none, at level 1 or at the level shown.
    auto row = replacements.Find(slot);
    if (!row) row = getSkillData(skill.skill_id_, isNew ? 1 : skill.skill_show_level_);
    if (row && !isNew) row = AsItFights(row, content.cardId);
    content.skills.push_back({row, isNew || unit->flag_ == HeroSkill::Open});
  }
  return content;
}

}  // namespace

void CardTipsDialogMgr::ShowTips(int cardId) {
  ShowTips(cardId, false);
}

void CardTipsDialogMgr::ShowTips(int cardId, bool initProp) {
  // If the player hasn't got that card, nothing happens, and a window that is open stays open.
  if (auto card = game_client_->card_bag_->getGameCard(cardId)) ShowContent(OwnHero(card, initProp));
}

void CardTipsDialogMgr::ShowTipsByHeadData(Ref<NormalCardHeadData> head, std::int64_t p_Id, std::uint8_t type,
                                           Text leadName) {
  constexpr int firstLeader = 1990, lastLeader = 1993;
  Tips content;
  content.cardId = head->Id;
  content.look = getCardData(head->Id);
  content.head = head;
  // Ids 1990 to 1993, both included, are shown under the name of the player. It is written into
  // the head that was handed over, so the caller's object changes too.
  if (head->Id >= firstLeader && head->Id <= lastLeader) head->CardName = leadName;
  // If he isn't found in the line-up, power, values and levels stay 0, and the window still opens.
  std::array<int, 4> levels{};
  for (const auto& hero : getPersonalLineupList(p_Id, type)) {
    if (hero->card_sid_ != head->Id) continue;
    content.power = hero->fightability_;
    content.values = {static_cast<double>(hero->hp_),      static_cast<double>(hero->speed_),
                      static_cast<double>(hero->phy_atk_), static_cast<double>(hero->magic_atk_),
                      static_cast<double>(hero->phy_def_), static_cast<double>(hero->magic_def_)};
    levels = {hero->skill_lev_0, hero->skill_lev_1, hero->skill_lev_2, hero->skill_lev_3};
  }
  auto skills = getCardSkills(head->Id);  // the common attack first, which isn't shown
  // Skills are one ahead of levels: levels[0] belongs to skills[1]. With three skills, only two
  // levels are used. A level of 0 marks a skill as not open.
  for (int i = 0; i < std::ssize(levels) && i + 1 < skills.Count(); ++i) {
    if (auto row = getSkillData(skills[i + 1], levels[i])) content.skills.push_back({row, levels[i] > 0});
  }
  ShowContent(content);
}

void CardTipsDialogMgr::HideTips() {
  // The note hangs on the camera's object and not on the window, so it wouldn't go with it and is
  // removed by itself.
  HideSkill();
  ::Destroy(Window());
}
