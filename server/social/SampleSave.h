#pragma once

#include "game/core/JsonText.h"

class GameTables;
class Json;

// The cloud save that a sample player would have sent, as far as a profile shows it, made from his row.
JsonText sampleSave(GameTables& tables, const Json& sample);
