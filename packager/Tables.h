// Tables that many features add rows to: a table is its file and the files of the folder beside it, one for
// each feature. "sharedata/items.txt" and "sharedata/items/runes.txt" ship as one "items.txt".
#pragma once

#include "engine/base/Text.h"

// Ships all tables of a folder; one in a single file is linked. Throws, with the file's name, for a key that
// stands in two files of a table, as far as the table tells its rows apart by the first column.
void ShipTables(const Text& folder, const Text& shipped);
