// Weapon: what somebody holds in his right hand, and where one strikes with it.
#pragma once

#include "engine/scene/GameObject.h"

Ref<GameObject> HeldWeapon(const GameObject& hero);  // none for who fights with his fists
void DropWeapons(const GameObject& hero);            // until he appears anew
Vec3 WeaponHead(
    const GameObject& hero);  // the middle of its blade or point, else the fist that he puts forward
