// Things of the game's own time: a coin has a hole, a helmet is no soldier's of today. Each is painted on 64
// x 64; the name of its look tells one chest or stone from another.
#pragma once

#include "engine/draw/Canvas.h"
#include "engine/draw/LookName.h"

using PaintedThing = void(Canvas& canvas, const LookName& name);

// What one has and does.
PaintedThing PaintCoin, PaintChest, PaintPills, PaintPouch, PaintGemPouch, PaintShop, PaintCalendar,
    PaintRock, PaintStarIron, PaintIngot, PaintRuneBox, PaintSoul, PaintTicket, PaintBook, PaintPeople,
    PaintMap, PaintShard, PaintTower, PaintGear, PaintKey, PaintLetter, PaintTrophy, PaintBadge, PaintSpeech,
    PaintLens, PaintGift, PaintPaw, PaintSpears, PaintGong, PaintHall, PaintLuckyCat, PaintCrown,
    PaintCompass, PaintJunk, PaintDrum;

// What lies in a bag and is worn, eaten or spent: the name tells what it is made of.
PaintedThing PaintSwords, PaintHelmet, PaintArmour, PaintBoot, PaintBelt, PaintPendant, PaintThread,
    PaintNeedle, PaintPowder, PaintSealPaste, PaintPearl, PaintTally, PaintGourd, PaintFish, PaintRod,
    PaintRedPacket, PaintWings, PaintCoins, PaintCoinString, PaintRune, PaintBrush, PaintSlips,
    PaintFeatherFan, PaintFlute, PaintSaddle;

// What one works and fights with, and what befalls somebody.
PaintedThing PaintAxe, PaintHammer, PaintPick, PaintKnife, PaintBow, PaintDart, PaintStaff, PaintMirror,
    PaintChain, PaintBucket, PaintLantern, PaintTea, PaintCup, PaintRobe, PaintFoldedRobes, PaintHourglass,
    PaintCrystal, PaintSkull, PaintDemonMask, PaintHand, PaintBurst, PaintState;

// Powers and elements.
PaintedThing PaintGem, PaintFlash, PaintScroll, PaintBowl, PaintWine, PaintSeedling, PaintBell, PaintDie,
    PaintReels, PaintMoon, PaintSun, PaintFire, PaintWater, PaintLeaf, PaintHeart, PaintShield, PaintFlag,
    PaintTarget, PaintFist, PaintLock, PaintCharm, PaintEye;

// Beasts, plants, and the sky.
PaintedThing PaintTiger, PaintFox, PaintWolf, PaintRabbit, PaintPanda, PaintLion, PaintRaccoon, PaintOx,
    PaintWoodenOx, PaintQilin, PaintDragon, PaintHorse, PaintTurtle, PaintCrane, PaintPhoenix, PaintEagle,
    PaintButterfly, PaintShrimp, PaintPuffer, PaintOctopus, PaintEgg, PaintBlossom, PaintWheat, PaintCotton,
    PaintHerb, PaintWishes, PaintMushroom, PaintLog, PaintMountain, PaintWaves, PaintRain, PaintSnow,
    PaintMeteor, PaintBigStar;

// As a part of a look, so high.
void PaintThing(Canvas& canvas, PaintedThing* paint, Vec2 centre, float height, const LookName& name);
