/*
 * Fills a panel with a hero's role, his type and his active skills. ShowHero goes through the
 * skills in order and writes each into the next numbered group of labels, until the tree has no
 * further group. Each description is first cut to the sentences that fit its label, and then its
 * numbers are coloured.
 */
#include "game/heroes/preview/HeroDescriptionPanel.h"

#include "abi/BattleEnums.h"
#include "abi/HeroRecords.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextureWidget.h"
#include "game/native/Client.h"
#include "game/native/model/GameCard.h"
#include "game/ui/Say.h"
#include "game/ui/Widgets.h"

using namespace GameClient;
using namespace Widgets;

// By how much, and for how long, is read first.
static Text WithNumbersInGold(const Text& text) {
  constexpr std::string_view numbers = "0123456789%";
  std::string written;
  bool isNumber = false;
  for (char letter : text.View()) {
    // A tag is written only where a run of digits begins or ends: "deals 120% harm" becomes "deals
    // [ffd070]120%[-] harm".
    if (isNumber != (numbers.find(letter) != numbers.npos)) {
      isNumber = !isNumber;
      written += isNumber ? "[ffd070]" : "[-]";
    }
    written += letter;
  }
  return Text(written);
}

// As many whole sentences as there is room for.
static void ShowSentences(const Ref<Label>& label, Text text) {
  constexpr std::string_view end = "。";
  auto isTooLong = [&] {
    return TextLayout(text, {.size = label->GetFontSize(), .width = static_cast<float>(label->GetWidth())})
               .GetLineCount() > label->GetMaxLines();
  };
  while (isTooLong()) {
    // The search starts one byte before the final full stop, or that one would be found again and
    // nothing cut. With a stop of 3 bytes, a text of 30 is searched from 26 down; one found at 12
    // leaves the first 15 bytes.
    std::size_t before = text.View().rfind(end, text.Size() - end.size() - 1);
    // A single sentence that is too long stays whole.
    if (before == std::string_view::npos) break;
    text = text.Sub(0, static_cast<int>(before + end.size()));
  }
  // Colours come after the cutting, so that no cut can fall inside a tag.
  label->SetText(WithNumbersInGold(text));
}

void HeroDescriptionPanel::ShowRole(int attackType) {
  struct Role {
    int type;
    const char* sign;
    int text;
  };
  static constexpr Role roles[] = {{ECardAttackType_Tank, "shield", 10893},
                                   {ECardAttackType_BanRou, "sword", 10894},
                                   {ECardAttackType_AD, "sword", 10894},
                                   {ECardAttackType_AP, "fan", 10895},
                                   {ECardAttackType_FuZhu, "heart", 10896}};
  // A type that isn't in the table leaves the sign and the label as they were.
  for (const Role& role : roles) {
    if (role.type != attackType) continue;
    SetSprite(m_root, "Sprite_Role", role.sign);
    SetText(m_root, "Label_Role", Lang(role.text));
  }
}

void HeroDescriptionPanel::ShowHero(const GameCard& card) {
  const SCardData& row = *card.card_data_;
  ShowRole(row.attack_type_);
  SetText(m_root, "Label_HeroType", row.cardShortDesc_);
  int place = 0;
  for (auto [slot, unit] : card.official_rank_skill_) {
    const SSkillData& skill = *unit->skill_data_;
    if (skill.isActive_ != 1) continue;
    auto description = m_root->FindComponent<Label>(Str("Label_Skill", place, "Desc"));
    if (!description) return;
    SetText(m_root, Str("Label_Skill", place, "Name"), skill.skillName_);
    ShowSentences(description, skill.getSkillDesc(Me(), row.card_sid_));
    // The place moves on only here, at its last use, so name, description and icon of one skill
    // share a number, and skills passed over leave no gap.
    SkillIcon().Show(m_root->FindComponent<TextureWidget>(Str("Sprite_Skill", place++)), skill.skillIcon_,
                     false);
  }
}

void HeroDescriptionPanel::Show(bool show) {
  SetActive(m_root, show);
}
