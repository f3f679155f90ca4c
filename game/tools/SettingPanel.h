// What the panels of the settings do alike.
#pragma once

#include <initializer_list>
#include <utility>

#include "engine/scene/GameObject.h"
#include "game/tools/SettingDialogEventType.h"

// Tells the system what each button means, by the names of their objects. One that the tree lacks is logged.
void BindButtons(const Ref<GameObject>& root,
                 std::initializer_list<std::pair<const char*, SettingDialogEventType>> buttons,
                 const SettingCallback& uiCallBack);

// A switch shows its state by a text and by its mark's place and colour. The text for one that is off follows
// the one for it being on.
void ShowSwitch(const Ref<GameObject>& root, const char* mark, Vec3 place, const char* label, int textOn,
                bool isOn = true);

// Asks whether the player wants to leave, and goes back to the login.
void AskToLogOut(int question);
