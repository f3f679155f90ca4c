/*
 * Shows the leader of a ranking as a figure with a name, or the part NoneModel when there is
 * nobody. The model is remembered, so that Rest can give up the figure while the screen is hidden
 * and build it again afterwards.
 */
#include "game/social/rankings/FirstPlace.h"

#include "engine/ui/TextureWidget.h"
#include "game/ui/Widgets.h"

FirstPlace::FirstPlace(Ref<GameObject> screen)
    : m_screen(screen), m_figure(New<PlayerFigure>(screen->FindComponent<TextureWidget>("RoleTexture"))) {
  ShowNobody();
}

void FirstPlace::Show(const Ref<PlayerModelInfoData>& model, const Text& name) {
  ShowParts(true);
  m_model = model;
  // Show builds the figure at once, so a rest that was still on is over.
  m_rests = false;
  m_figure->Show(model);
  Widgets::SetName(m_screen, "Label_FirstName", name);
}

void FirstPlace::Rest(bool rests) {
  // Being told the same state twice does nothing, which spares building the figure again.
  if (std::exchange(m_rests, rests) == rests) return;
  if (rests) {
    m_figure->Destroy();
  } else if (m_model) {
    m_figure->Show(m_model);
  }
}

void FirstPlace::ShowNobody() {
  // With no model, the end of a rest brings no figure back.
  m_model = nullptr;
  ShowParts(false);
}

void FirstPlace::ShowParts(bool isSomebody) {
  for (const char* part : {"RoleTexture", "Sprite_FirstRibbon"}) Widgets::Show(m_screen, part, isSomebody);
  Widgets::Show(m_screen, "NoneModel", !isSomebody);
}

void FirstPlace::Destroy() {
  m_figure->Destroy();
}
