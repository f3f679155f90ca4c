// Small helpers on the objects of an effect: turning it round, pausing it, colouring its sprites. Those that
// change something do so on the object and on everything below it.
#pragma once

#include "engine/base/List.h"
#include "engine/scene/GameObject.h"

class TweenPosition;

namespace Code_Util {

// Writes a file in pieces of that many bytes, each of which has reached the system before the next one.
void CopyFileFromBytes(std::string_view bytes, Text file, int eachBuff);

// --- Turning round.
void FlipFX(Ref<GameObject> obj);  // the effects below it, each in the way that suits it
void FlipX(Ref<GameObject> obj);   // the object alone
void FlipY(Ref<GameObject> obj);
void Rotate(Ref<GameObject> obj);  // to the other side, its children with it

// --- Looks.
void SetParticleShader(Ref<GameObject> obj, Text shader);
void SetSpriteColor(Ref<GameObject> obj, Color color);
void SetSpriteAlpha(Ref<GameObject> obj, float fAlpha);
void SetLayer(Ref<GameObject> go, int layer);

// --- Running.
void ParticleSystemPause(Ref<GameObject> fxObj);  // trails stay meanwhile
void ParticleSystemPlay(Ref<GameObject> fxObj);
void DelayDestoryFX(Ref<GameObject> obj,
                    const List<Text>& strNameList);  // no more sparks; sprites of those names go

// --- Placing.
Ref<GameObject> GetAttachNode(Ref<GameObject> obj, Text name);  // below it; itself when there is none
Ref<GameObject> AddChild(Ref<GameObject> parent, Ref<GameObject> go);
Ref<TweenPosition> TweenPos(Ref<GameObject> tweenObj, Vec3 worldPosition);
float FormateFloat(float original);  // to the whole number that is at most 0.1 away
Vec3 FormateVec3(Vec3 original);

}  // namespace Code_Util
