// The events of the native library, as lists by domain. Each line is a plain function in ServerEvents: it
// boxes its arguments, each as exactly the type it is declared with, and sends them as a FromServer event on
// the core's bus.
//
//   EVENT(HandleUnitDeadCmd, (std::int32_t unit_id), (unit_id))      an event of that name
//   EVENT(name, (parameters), (ret, card_id), 1)                     the hero whom it is about is sent at 1
//   EVENT_AS(name, "command", (parameters), (payload))               under another command name
//   HANDLER(name, (parameters))                                      does more: written in BridgeHandlers.cpp
//   SILENT(name, (parameters))                                       told to nobody
//
// The functions of the native callbacks call them last, after the client's model is up to date.
#pragma once

#include <cstdint>

#include "abi/EnumNames.h"
#include "engine/base/List.h"
#include "engine/base/Map.h"
#include "engine/base/Text.h"

enum class EActConfigUpdateType : std::int32_t;
enum class EClientOnlyJsonId : std::int32_t;
enum class EMacroJsonId : std::int32_t;

#define EVENT(name, parameters, payload, ...) void name parameters;
#define EVENT_AS(name, command, parameters, payload, ...) void name parameters;
#define HANDLER(name, parameters) void name parameters;
#define SILENT(name, parameters) void name parameters;
