// Clothes and wings that have run out: the player is told of one after another, in the town or on his own
// screen.
#include "abi/AppearanceRecords.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"
#include "game/core/VornCore.h"
#include "game/lobby/screen/InLobby.h"
#include "game/native/config/AppearanceData.h"
#include "game/native/events/AppearanceEvents.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Looks.h"

using namespace GameClient;

namespace {

// There is none before the first has run out.
class ExpiredWear : public ServerListener {
 public:
  // A change of screen is a fresh chance to show what had to wait.
  ExpiredWear() { Listen(EventMainType::ChangeSysReal); }
  bool HandleMessage(Ref<GameEvent> evt) override {
    if (evt->EvtType == EventMainType::ChangeSysReal) TellNext();
    return false;
  }

  template <class Row>
  void Add(const Ref<Row>& row) {
    constexpr int hasRunOut = 3444;
    if (!row) return;
    // The name is coloured by quality with "[colour]" and "[-]" tags. A garment without a record
    // is passed over, since there would be no name to tell.
    Text color = PubMethod::GetHexColorString(PubMethod::GetQualityColor(row->quality_));
    m_untold.Enqueue(Str("[", color, "]", row->name_, "[-]", Lang(hasRunOut)));
    TellNext();
  }

 private:
  void TellNext() {
    constexpr int depth = 100;
    ESubSys current = VornCore::GetInstance()->CurSubSys();
    auto dialogs = PublicDialogSys::GetInstance();
    bool isHere = current == ESubSys::LOBBY || current == ESubSys::PlayerSystem;
    // Whatever can't be told now stays in the queue. It is tried again when another garment is
    // added, when the screen changes, or when the player closes a notice of this kind.
    if (!isHere || dialogs->IsAsking() || m_untold.Count() == 0) return;
    // Closing the notice calls TellNext again, so several garments are told one by one in the
    // order they came.
    dialogs->ShowTextDialog(m_untold.Dequeue(), {this, [this] { TellNext(); }}, TextDialogType::OneBtn,
                            depth);
  }

  Queue<Text> m_untold;
};

void UndressInTown() {
  if (VornCore::GetInstance()->CurSubSys() == ESubSys::LOBBY) PubMethod::ResetLocalLobbyPlayerFashion();
}

void OnClothesWorn(const FromServerData& told) {
  // Only a positive field 3 means that the clothes named in field 4 are told of; other answers to
  // this command are ignored.
  if (told.Get<int>(3) <= 0) return;
  UndressInTown();
  TheOne<ExpiredWear>()->Add(getFashionData(told.Get<int>(4)));
}
void OnClothesGone(const FromServerData& told) {
  if (told.Get<int>(1) > 0) TheOne<ExpiredWear>()->Add(getFashionData(told.Get<int>(2)));
}
void OnWingsGone(const FromServerData& told) {
  // Field 4 both resets the figure in town and tells the player, while field 2 only tells. With
  // neither above 0 nothing happens.
  bool wereWorn = told.Get<int>(4) > 0;
  if (!wereWorn && told.Get<int>(2) <= 0) return;
  if (wereWorn) UndressInTown();
  TheOne<ExpiredWear>()->Add(getWingsData(told.Get<int>(3)));
}

const InLobby wear({.hears = {{ServerEvents::HandleEquipFashionCmd.command, &OnClothesWorn},
                              {ServerEvents::HandleDeleteFashionCmd.command, &OnClothesGone},
                              {ServerEvents::HandleRemoveEquipWingsCmd.command, &OnWingsGone}}});

}  // namespace
