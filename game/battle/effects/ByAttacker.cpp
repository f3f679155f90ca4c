#include "game/battle/effects/ByAttacker.h"

#include "abi/BattleEnums.h"
#include "abi/HeroRecords.h"
#include "engine/assets/Assets.h"
#include "engine/draw/Material.h"
#include "engine/stage/MeshRenderer.h"
#include "game/battle/heroes/BattleHeroEntity.h"
#include "game/native/config/HeroData.h"

namespace {

// The way of the weapon in his right hand: a cut, unless it stands here.
Text WayOf(const BattleHeroEntity& attacker) {
  static const Map<Text, Text> ways = {{"Spear", "Thrust"},   {"Serpent", "Thrust"}, {"Prongs", "Thrust"},
                                       {"Vane", "Thrust"},    {"Rod", "Smash"},      {"Mallet", "Smash"},
                                       {"Gourd", "Smash"},    {"Zither", "Smash"},   {"Staff", "Smash"},
                                       {"Cauldron", "Smash"}, {"Shield", "Smash"},   {"Bow", "None"}};
  auto hand = attacker.GetGameObject()->Find("WeaponBone_R");
  auto weapons = hand && hand->ChildCount() ? hand->Child(0) : nullptr;
  if (!weapons) return "Smash";
  for (int i = 0; i < weapons->ChildCount(); ++i) {
    if (weapons->Child(i)->IsActive()) return ways.Find(weapons->Child(i)->Name(), "Cut");
  }
  return "Smash";
}

Text ColorOf(const BattleHeroEntity& attacker) {
  static const Map<int, Text> colors = {{GameClient::EForceType_Wei, "Blue"},
                                        {GameClient::EForceType_Shu, "Green"},
                                        {GameClient::EForceType_Wu, "Red"},
                                        {GameClient::EForceType_EastHan, "Violet"}};
  return colors.Find(ToInt(attacker.m_country), "Gold");
}

// Some heroes have one of their own, the others that of their kingdom.
Text SpellOf(const BattleHeroEntity& attacker, const GameObject& spells) {
  auto card = GameClient::getCardData(attacker.m_heroResourceID);
  if (!card || attacker.m_isSoldier) return "Common";
  return spells.ChildByPath(card->cardRes_) ? card->cardRes_ : ColorOf(attacker);
}

void ShowOnly(const GameObject& choice, const Text& name) {
  for (int i = 0; i < choice.ChildCount(); ++i) choice.Child(i)->SetActive(choice.Child(i)->Name() == name);
}

}  // namespace

void ShowByAttacker(const GameObject& effect, const BattleHeroEntity& attacker) {
  for (const char* name : {"Course", "Ways"}) {
    if (auto course = effect.Find(name))
      course->SetLocalEuler({0, attacker.m_teamIdx == TEAM_IDX::MY_TEAM ? 0.f : 180.f, 0});
  }
  if (auto himself = effect.Find("Himself")) {
    auto drawn = himself->FindComponent<MeshRenderer>("Picture");
    drawn->SetSharedMaterial(Assets::Load<Material>(Str("CutIns/", attacker.m_prefabName)));
  }
  if (auto spells = effect.Find("Spells")) ShowOnly(*spells, SpellOf(attacker, *spells));
  auto ways = effect.Find("Ways");
  if (!ways) return;
  Text kind = WayOf(attacker);
  ShowOnly(*ways, kind);
  auto shown = ways->Find(kind);
  if (auto way = shown ? shown->FindComponent<MeshRenderer>("Way") : nullptr)
    way->SetSharedMaterial(Assets::Load<Material>(Str("Blows/", kind, ColorOf(attacker))));
}
