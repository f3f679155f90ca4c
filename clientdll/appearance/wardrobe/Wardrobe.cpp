// What the lord wears: clothes and wings in six places each. The player's own hero gains by all of it, the
// others by a part.
#include "clientdll/appearance/wardrobe/Wardrobe.h"

#include "abi/ActivityEnums.h"
#include "abi/AppearanceResults.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "clientdll/Exports.h"
#include "clientdll/Rows.h"
#include "clientdll/appearance/wardrobe/Garments.h"
#include "clientdll/raise/Appearance.h"
#include "clientdll/raise/Fashion.h"
#include "clientdll/raise/Player.h"
#include "clientdll/social/mail/Mail.h"
#include "clientdll/social/players/People.h"
#include "engine/base/OneOf.h"

using namespace wardrobe;

namespace {

constexpr int places = 6;

// What the figure shows is what is worn at the first place.
void ShowWorn(Game& game) {
  // Has to run after a change of slots: it fills an empty first place with the default clothes and
  // copies the ids of what is worn there to the player.
  auto player = game.Player();
  Ref<Garment> own = DefaultClothes(game), dress = WornAt(game, false, 1), wings = WornAt(game, true, 1);
  if (!dress) {
    own->slot = 1;
    dress = own;
  }
  player->player_defualt_fashion_id_ = own->id;
  player->player_fashion_id_ = dress->id;
  // Unlike clothes, wings have nothing to fall back on, so 0 stands for none.
  player->player_wings_id_ = wings ? wings->id : 0;
  player->show_appearace_ = game.Of<Wardrobe>()->isHidden ? 0 : 1;
  game.Show();
}

During tell(Moment::Arrival, [](Game& game) {
  // Comes before the loop because it may create the default clothes or put them on, and the loop
  // then tells the client of them in that state.
  ShowWorn(game);
  for (auto garment : All(game)) {
    Tell(game, *garment);
    if (garment->isDyed) TellColors(game, *garment);
  }
});

// Comes with each tick, but the flag lets the mail out once, as soon as the player's level reaches
// the limit for clothes.
During welcome(Moment::Tick, [](Game& game) {
  auto wardrobe = game.Of<Wardrobe>();
  if (wardrobe->isWelcomed) return;  // asked first, since looking up the level costs more
  if (game.Player()->player_level_ < systems.Get(+ELimitSystemType_Fashion)->limit_level_) return;
  wardrobe->isWelcomed = true;
  SendMail(
      game, "仕立屋", "新しい衣装",
      "君主の衣装を着替えられるようになりました。まずは一着、お贈りします。君主の画面からお試しください。",
      {RewardOf({ERewardType_Fashion, 2, 1}), RewardOf({ERewardType_AppearanceCoin, 0, 60})});
});

// --- Wearing.

bool IsOpen(Game& game, bool isWings, int slot) {
  Text value = Str(isWings ? "GV_WingOpenLevel" : "GV_FashionOpenLevel", slot);
  // The range is tested first, so no variable is looked up for a place outside 1 to 6. Place 3 for
  // wings asks for "GV_WingOpenLevel3".
  return slot >= 1 && slot <= places && game.Player()->player_level_ >= getGlobalVar(value.String().c_str());
}

template <bool isWings>
void PutOn(Game& game, Words& words) {
  int slot = words.Int();
  Ref<Garment> garment = GarmentFrom(game, words, isWings);
  // Something already worn can't be put on again; moving it to another place is what Drag does.
  if (!IsOpen(game, isWings, slot) || garment->slot) Refuse();
  int level = RowOf(isWings, garment->guid).level;
  if (game.Player()->player_level_ < level) Refuse(Str("レベル", level, "から身につけられます"));
  // Looked up before the new garment gets the slot, since afterwards two would match and the wrong
  // one could be found.
  Ref<Garment> before = WornAt(game, isWings, slot);
  if (before) before->slot = 0;
  garment->slot = slot;
  ShowWorn(game);
  // Which garments have a slot has changed, and with it what the heroes gain.
  ShowHeroes(game);
  int old = before ? before->id : 0;
  auto place = static_cast<std::uint8_t>(slot);
  isWings ? Raise::handleEquipWings(game.Client(), place, old, garment->id)
          : Raise::handleEquipFashion(game.Client(), place, old, garment->id, 0, garment->guid);
}
Verb equipFashion("equipFashion", &PutOn<false>);
Verb equipWings("equipWings", &PutOn<true>);

template <bool isWings>
void TakeOff(Game& game, Words& words) {
  int slot = words.Int();
  // Slot 0 would find a garment that isn't worn at all, so it counts as nothing found.
  Ref<Garment> garment = slot ? WornAt(game, isWings, slot) : nullptr;
  // The default clothes stay on: ShowWorn would put them back at once.
  if (!garment || garment == DefaultClothes(game)) Refuse();
  garment->slot = 0;
  ShowWorn(game);
  ShowHeroes(game);
  if (isWings) return Raise::handleRemoveEquipWings(game.Client(), garment->id, 0, garment->guid);
  Raise::handleUnequipFashion(game.Client(), static_cast<std::uint8_t>(slot));
  Ref<Garment> own = DefaultClothes(game);
  // ShowWorn has already given the first place to the default clothes; this lets the client know
  // of it.
  if (slot == 1) Raise::handleEquipFashion(game.Client(), 1, 0, own->id, 0, own->guid);
}
Verb unEquipFashion("unEquipFashion", &TakeOff<false>);
Verb removeEquipWings("removeEquipWings", &TakeOff<true>);

// What was lent goes back, even while it is worn.
void TakeBack(Game& game, const Ref<Garment>& garment) {
  constexpr int isOver = 1;
  auto slot = static_cast<std::uint8_t>(garment->slot);
  // Removed first, so that ShowWorn no longer finds it and the default clothes can step in at the
  // first place.
  game.Of<Wardrobe>()->garments.Remove(garment);
  ShowWorn(game);
  ShowHeroes(game);
  if (garment->isWings) {
    Raise::handleRemoveEquipWings(game.Client(), garment->id, isOver, garment->guid);
    return;
  }
  // Here one message both puts on the default clothes and says that the time is over. From other
  // places clothes are first taken off, then deleted; unworn ones are just deleted.
  if (slot == 1) {  // the lord's own take their place
    int own = DefaultClothes(game)->id;
    return void(Raise::handleEquipFashion(game.Client(), slot, garment->id, own, isOver, garment->guid));
  }
  if (slot) Raise::handleUnequipFashion(game.Client(), slot);
  Raise::handleDeleteFashion(game.Client(), garment->id, isOver);
}
During lent(Moment::Tick, [](Game& game) {
  // Takes one garment per tick, so several that end together go back one after another. An end of
  // 0 means it is the player's for good.
  Ref<Garment> over =
      All(game).Find([&](auto& garment) { return garment->ends && garment->ends <= game.Now(); });
  if (over) TakeBack(game, over);
});

template <bool isWings>
void Drag(Game& game, Words& words) {
  int from = words.Int(), to = words.Int();
  Ref<Garment> moved = from ? WornAt(game, isWings, from) : nullptr, there = WornAt(game, isWings, to);
  // Slot 0 and the reach of the target are checked here, and the default clothes can't be moved by
  // choice.
  if (!moved || from == to || !IsOpen(game, isWings, to) || moved == DefaultClothes(game)) Refuse();
  moved->slot = to;
  // A garment at the target changes places with the moved one; if there is none, the old place is
  // left empty.
  if (there) there->slot = from;
  Raise::handleDragEquipApperance(game.Client(), isWings, GarmentResult::Done,
                                  static_cast<std::uint8_t>(from), static_cast<std::uint8_t>(to));
  // After the exchange, since clothes dragged away from the first place can leave it empty.
  ShowWorn(game);
}
Verb dragFashion("dragFashion", &Drag<false>);
Verb dragWing("dragWing", &Drag<true>);

Verb showAppearance("setShowAppearce", [](Game& game, Words& words) {
  // The word says whether to show, the field whether to hide, hence the negation.
  game.Of<Wardrobe>()->isHidden = !words.Int();
  ShowWorn(game);
  Raise::handleSetShowAppearace(game.Client(), game.Player()->show_appearace_);
});

}  // namespace

Attire AttireOf(Game& game) {
  Ref<Garment> dress = WornAt(game, false, 1), wings = WornAt(game, true, 1);
  // When hidden, others see the default clothes in their own colours and no wings, whatever is
  // worn.
  if (game.Of<Wardrobe>()->isHidden || !dress) dress = DefaultClothes(game);
  return {dress->guid,     game.Of<Wardrobe>()->isHidden || !wings ? 0 : wings->guid,
          dress->hairPlan, dress->hairColor,
          dress->bodyPlan, dress->bodyColor};
}
Attire AttireOf(const Person& person, int level) {
  enum Matter { Hair = 13, Dye, Wings, Clothes };
  constexpr int hair[] = {1, 1, 1, 1, 1, 2, 3, 4};  // most leave it as it is
  // Odd professions wear the wings for men. It also serves as a filter below, where 0 means that
  // the costume has no wings for this person.
  auto wingsOf = [isMan = person.profession % 2 == 1](const auto& row) {
    return isMan ? row->his : row->hers;
  };
  // Only costumes whose clothes the level allows. At least one must remain, since the choice below
  // divides by their number.
  auto all = costumes.GetAll().FindAll(
      [=](auto& row) { return clothes.Get(row->clothes)->wear_limit_level_ <= level; });
  // The same taste and level give the same costume: taste 17 among 5 picks number 2. A higher
  // level can lengthen the list and so change the choice.
  Ref<Costume> costume = all[person.taste % all.Count()];
  // A costume without wings for this person is exchanged for one that has them, whether or not
  // wings are worn in the end.
  if (!wingsOf(costume)) {
    auto others = all.FindAll(wingsOf);
    costume = others[TasteOf(person, Clothes, others.Count())];
  }
  Attire outfit{costume->clothes};
  outfit.hairPlan = hair[TasteOf(person, Hair, std::size(hair))];
  outfit.bodyPlan = costume->dyes[TasteOf(person, Dye, std::size(costume->dyes))];
  int wings = wingsOf(costume);
  // Below the level for wings there are none. Above it, a taste of 0 out of 0 to 2 still goes
  // without, and the wings' own level is checked next.
  bool hasWings = level >= systems.Get(+ELimitSystemType_Wing)->limit_level_ && TasteOf(person, Wings, 3);
  if (hasWings && wingKinds.Get(wings)->wear_limit_level_ <= level) outfit.wings = wings;
  return outfit;
}
