/*
 * Registers two components and their object references under their field names.
 */
#include "game/tools/developer/TestScript.h"

COMPONENT(Temp).Field("mgr", &Temp::mgr);
COMPONENT(TestScript)
    .Field("ref1", &TestScript::ref1)
    .Field("ref2", &TestScript::ref2)
    .Field("ref3", &TestScript::ref3);
