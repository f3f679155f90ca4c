/*
 * Fills the window that announces destinies which became active or rose. SetData takes the first
 * destiny left, joins all those of the same name into one row, and goes on until the list is
 * empty. Fill draws that row for the first of them, while the others only add a text of what their
 * heroes gain. The layout is finished by a coroutine over the next two frames.
 */
#include "game/heroes/destiny/DestinyActiveShowUI.h"

#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/core/VornCore.h"
#include "game/heroes/destiny/CardDestinyData.h"
#include "game/heroes/destiny/DestinyActiveShowMgr.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/pets/keeping/PetCommonItemUIBase.h"
#include "game/pets/keeping/PetCommonItemUIBaseData.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

namespace {

// A missing icon adds no head at all, so no empty place is left in the strip.
void AddHead(const Ref<GameObject>& strip, const Ref<PetCommonItemUIBaseData>& icon, bool isTied,
             bool isLit) {
  if (!icon) return;
  auto head = PubMethod::GetInstanceGObyPath("CardInfoSys/DestinyCardHead", strip);
  New<PetCommonItemUIBase>(head->Find("PetCommonItemBase"))->SetData(icon);
  head->Find("Cord")->SetActive(isTied);
  head->Find("Lit")->SetActive(isLit);
}

// "" for a hero whom the player doesn't have.
Text GainOf(const CardDestinyData& destiny) {
  auto hero = GameClient::game_client_->card_bag_->getGameCard(destiny.cardId);
  return hero ? Str(hero->cardName_, "  ", destiny.effectDesc) : Text("");
}

void Fill(const Ref<GameObject>& row, const CardDestinyData& destiny, const Text& othersGain,
          const List<int>& lit) {
  constexpr int from = 346, to = 347;
  Widgets::SetText(row, "Label_Name", destiny.destinyName);
  // Only a rise has two levels to show: level 3 reads as from 2 to 3, while level 1 hides this
  // part.
  row->Find("LevelUp")->SetActive(destiny.level > 1);
  if (destiny.level > 1) {
    Widgets::SetText(row, "Label_LevelBegin", Lang(from, {destiny.level - 1}));
    Widgets::SetText(row, "Label_LevelEnd", Lang(to, {destiny.level}));
  }
  Widgets::SetText(row, "Label_OthersGain", othersGain);
  Text gain = GainOf(destiny);
  // Without the hero there is no gain to tell, so the row ends here with its name, its levels and
  // what the others gain.
  if (gain.IsEmpty()) return;
  Widgets::SetText(row, "Label_Desc", gain);
  auto strip = row->Find("CardList");
  strip->DestroyChildren();
  // The destiny's own level counts as reached here, so one that depends on pets shows those the
  // player has and not all that would do.
  auto icons = destiny.GetIconList(destiny.level);
  for (int i = 0; i < icons.Count(); ++i)
    AddHead(strip, icons[i], i > 0, icons[i] && lit.Contains(icons[i]->sId));
  strip->Get<Grid>()->Reposition();
}

}  // namespace

DestinyActiveShowUI::DestinyActiveShowUI(Ref<DestinyActiveShowMgr> callback)
    : UIBase("CardInfoSys/DestinyActiveShow") {
  // The manager owns this window, so the buttons hold only a plain pointer to it. Both close
  // through the manager, which also has to call back.
  for (const char* button : {"Btn_Close", "Btn_CloseBg"}) {
    AddBtnMsg(m_root, button,
              {callback.Get(), [owner = callback.Get()](Ref<GameObject>) { owner->OnClose(); }});
  }
}

void DestinyActiveShowUI::SetData(List<Ref<CardDestinyData>> dataLists, const List<int>& lit) {
  constexpr int risen = 344, activated = 345;
  Enable(true);
  if (!dataLists || !dataLists.Count()) return;
  // One title serves for all rows, and the first destiny decides it.
  Widgets::SetText(m_root, "Label_Title", Lang(dataLists[0]->level <= 1 ? activated : risen));
  auto list = m_root->Find("DestinyList");
  list->DestroyChildren();
  // Each round removes a whole group, so the loop ends. With A of hero 1, B, and A of hero 2 there
  // are two rows: A, with the gain of hero 2 added as text, and B. The list is used up by this;
  // Tell builds it for this one call.
  while (dataLists.Count()) {
    // A reference of its own, since RemoveAll takes this destiny out of the list while isSame
    // still reads its name.
    auto destiny = dataLists[0];
    auto isSame = [&](auto& other) { return other->destinyName == destiny->destinyName; };
    Text othersGain = "";
    for (auto other : dataLists.FindAll(isSame))
      if (other != destiny) othersGain = Str(othersGain, othersGain.IsEmpty() ? "" : "    ", GainOf(*other));
    Fill(PubMethod::GetInstanceGObyPath("CardInfoSys/DestinyActiveItem", list), *destiny, othersGain, lit);
    dataLists.RemoveAll(isSame);
  }
  list->Get<Grid>()->Reposition();
  VornCore::GetInstance()->StartCoroutine({this, &DestinyActiveShowUI::ShowFromStart});
}

Task DestinyActiveShowUI::ShowFromStart() {
  // The grid is placed again once the new rows have had a frame, and the view is reset only a
  // frame after that. The window can be closed during either wait, hence the two checks.
  co_await NextFrame();
  if (m_root) m_root->Find("DestinyList")->Get<Grid>()->Reposition();
  co_await NextFrame();
  if (m_root) m_root->Find("DestinyList")->Get<ScrollView>()->ResetPosition();
}
