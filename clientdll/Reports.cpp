// What the client only reports. The offline game keeps no such records, and has nothing to answer.
#include "clientdll/Commands.h"

namespace {

void Hear(Game&, Words&) {}

const Verb reports[] = {
    {"", &Hear, false},                           // activities without a state of their own
    {"setMonthCardRechargeState", &Hear, false},  // what the player looks for in the store
    {"setGuideIndex", &Hear, false},              // the lesson that runs
    {"loginAlready", &Hear, false},               // the lobby has been reached
    {"sendActivityFileName", &Hear, false},       // the tables that the client has: none are newer
};

}  // namespace
