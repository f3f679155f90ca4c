/*
 * Keeps the makers of all judges and names places for findings, such as Shop: Row/Buy.
 */
#include "engine/play/Judge.h"

#include "engine/ui/UICamera.h"

// Made at first use, since JudgeOf objects in other files may register before main, in no fixed
// order.
std::vector<Judge::Maker>& Judge::Makers() {
  static auto* makers = new std::vector<Maker>;
  return *makers;
}

Text Judge::PlaceOf(const Ref<GameObject>& object) {
  Ref<GameObject> screen = UICamera::ScreenOf(object), around = object->Parent();
  Text name = around && around != screen ? Str(around->Name(), "/", object->Name()) : object->Name();
  return Str(screen->Name(), ": ", name).Replace("(Clone)", "");
}
