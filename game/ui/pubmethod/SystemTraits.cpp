/*
 * Keeps two registries, from system to entry and from window to its pair of functions, which the
 * constructors here fill through Enlist. SystemEntry::Of and SystemWindow::All read them back, so
 * an entry or window has to be built before anybody asks for it.
 */
#include "game/ui/pubmethod/SystemTraits.h"

#include "game/ui/dialogs/SystemWindowTypes.h"

using GameClient::ELimitSystemType;

namespace {

// Made at the first call, because static objects of other files may enlist before this file's own
// statics exist, and not deleted, so that it outlasts them at exit.
std::map<int, const SystemEntry*>& Entries() {
  static auto* all = new std::map<int, const SystemEntry*>();
  return *all;
}
std::map<ESysTypeDialog, SystemWindow>& Windows() {
  static auto* all = new std::map<ESysTypeDialog, SystemWindow>();
  return *all;
}

}  // namespace

SystemEntry::SystemEntry(ELimitSystemType system, ESubSys screen, int page, Request request, void (*inTown)())
    : screen(screen), page(page), request(std::move(request)), inTown(inTown) {
  // Only the address is kept: the entry must live as long as it can be asked for.
  Enlist(Entries(), "entry of the system", int{system}, static_cast<const SystemEntry*>(this));
}
const SystemEntry* SystemEntry::Of(ELimitSystemType system) {
  auto found = Entries().find(system);
  return found == Entries().end() ? nullptr : found->second;
}

SystemWindow::SystemWindow(ESysTypeDialog window, ELimitSystemType system, std::function<void()> open,
                           std::function<void()> close)
    : system(system), open(std::move(open)), close(std::move(close)) {
  // The map holds a copy, taken once the members above are set.
  Enlist(Windows(), "window", window, *this);
}
const std::map<ESysTypeDialog, SystemWindow>& SystemWindow::All() {
  return Windows();
}
