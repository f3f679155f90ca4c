/*
 * Fits an effect to its attacker by the names of its children, each of which may be missing. Where
 * there is a choice, one child stays active and its siblings are hidden; elsewhere materials are
 * swapped or the part is turned and stretched. The weapon, the card and the country decide.
 */
#include "game/battle/effects/ByAttacker.h"

#include "abi/BattleEnums.h"
#include "abi/HeroRecords.h"
#include "engine/assets/Assets.h"
#include "engine/draw/Material.h"
#include "engine/stage/MeshRenderer.h"
#include "game/battle/heroes/BattleHeroEntity.h"
#include "game/battle/heroes/Weapon.h"
#include "game/native/config/HeroData.h"

namespace {

// How he strikes with what he holds: he cuts, unless it stands here.
Text WayOf(const BattleHeroEntity& attacker) {
  static const Map<Text, Text> ways = {
      {"Spear", "Thrust"}, {"Serpent", "Thrust"}, {"Halberd", "Thrust"},   {"Rod", "Smash"},       {"Mallet", "Smash"},
      {"Gourd", "Smash"},  {"Zither", "Smash"},   {"Staff", "Smash"},      {"Cauldron", "Smash"},  {"Firebrand", "Smash"},
      {"Shield", "Smash"}, {"Bow", "Arrow"}};
  // Asked first, so two blades cross whatever the held weapon is called.
  if (attacker.GetGameObject()->Find("TwoBlades")) return "Cross";
  auto weapon = HeldWeapon(*attacker.GetGameObject());
  return weapon ? ways.Find(weapon->Name(), "Cut") : "Fist";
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
  // A child with the card's own name wins over the colour. Without one, a hero of Wei gets "Blue"
  // and one whose country isn't in the table "Gold".
  return spells.ChildByPath(card->cardRes_) ? card->cardRes_ : ColorOf(attacker);
}

// A name that no child has hides them all.
void ShowOnly(const GameObject& choice, const Text& name) {
  for (int i = 0; i < choice.ChildCount(); ++i) choice.Child(i)->SetActive(choice.Child(i)->Name() == name);
}

// By a picture that there is in all colours.
void Paint(const GameObject& picture, const Text& color) {
  // A picture named "Slash" gets Blows/SlashGreen for Shu. Only this renderer's choice changes,
  // not the material that others share.
  picture.Get<MeshRenderer>()->SetSharedMaterial(Assets::Load<Material>(Str("Blows/", picture.Name(), color)));
}

// What reaches 2 ahead comes as far as his weapon, and as high.
void Stretch(GameObject& reach, const BattleHeroEntity& attacker) {
  constexpr float usual = 2;
  float size = attacker.GetGameObject()->LocalScale().x;  // which it has as well
  // Divided by his scale, as the effect is scaled too: at scale 2, a target 6 ahead is 3 away in
  // here, and the reach grows to 3 / 2 = 1.5. Height only lifts it and doesn't count in the
  // length.
  Vec3 way = (attacker.m_strikesAt.value_or(Vec3()) - attacker.GetPosition()) / size;
  reach.SetLocalPosition({0, way.y, 0});
  reach.SetLocalScale(Vec3{1, 1, 1} * (Vec3{way.x, 0, way.z}.Length() / usual));
}

}  // namespace

void ShowByAttacker(const GameObject& effect, const BattleHeroEntity& attacker) {
  for (const char* name : {"Course", "Ways"}) {
    // Made for the player's team, so the other side's is turned half round.
    if (auto course = effect.Find(name))
      course->SetLocalEuler({0, attacker.m_teamIdx == TEAM_IDX::MY_TEAM ? 0.f : 180.f, 0});
  }
  if (auto himself = effect.Find("Himself")) {
    auto drawn = himself->FindComponent<MeshRenderer>("Picture");
    drawn->SetSharedMaterial(Assets::Load<Material>(Str("CutIns/", attacker.m_prefabName)));
  }
  if (auto spells = effect.Find("Spells")) ShowOnly(*spells, SpellOf(attacker, *spells));
  if (auto reach = effect.Find("Reach")) Stretch(*reach, attacker);
  if (auto ways = effect.Find("Ways")) {
    Text way = WayOf(attacker);
    // An effect needn't have every way; its first child stands in, or nothing would be left to
    // see.
    ShowOnly(*ways, ways->ChildByPath(way) ? way : ways->Child(0)->Name());
  }
  Text color = ColorOf(attacker);
  effect.Walk(false, [&](GameObject& object) {
    // The first child has to carry the MeshRenderer, and its name picks the material.
    if (object.Name() == "Coloured") Paint(*object.Child(0), color);
    return false;
  });
}
