/*
 * Lets a touch on a hero's head open a dialog with the painting of his card, and turns off the
 * head's collider when his look has no painting.
 */
#include "game/heroes/preview/HeroCard.h"

#include "abi/HeroRecords.h"
#include "engine/draw/Material.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/TextureWidget.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Paintings.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

namespace {

void Show(const Text& look) {
  auto painting = PubMethod::GetCardPainting(look);
  // The dialog is put on screen only once a painting is found, so a look without one never leaves
  // an empty window behind.
  auto window = painting ? PubMethod::OnScreen("PublicDialog/HeroCard") : nullptr;
  if (!window) return;
  window->FindComponent<TextureWidget>("Texture_Card")->SetMainTexture(painting->GetMainTexture());
  window->FindComponent<TextureWidget>("Texture_FrameSilk")->SetColor(PubMethod::GetRimColor(look));
  VNCommonFunc::AddBtnMsg(window, "Btn_CloseBg",
                          {window.Get(), [window = window.Get()] { window->Destroy(); }});
}

}  // namespace

void HeroCard::ShowByTouch(const Ref<GameObject>& head, const Ref<SCardData>& look) {
  bool isDrawn = look && PubMethod::HasCardPainting(look->cardRes_);
  if (auto area = head->Get<BoxCollider2D>()) area->SetEnabled(isDrawn);
  // The callback keeps the card's record with it, because the touch comes long after this method
  // has returned.
  if (isDrawn) VNCommonFunc::ChangeBtnMsg(head, {head.Get(), [look] { Show(look->cardRes_); }});
}
