#pragma once

#include "qel/gameplay/shared/entries/EntryRow.h"

// Shows an entry on a copy of a template. Of these parts the template may have any: "icon", "txt_name", "txt_status",
// "lock" (with "txt_level"), "mark" (with "txt_mark"), "arrow" and "red_point". A part with the name "face" turns grey
// while the entry is locked or resting.
void showEntry(Node* node, const EntryRow& row, const EntryState& state);
