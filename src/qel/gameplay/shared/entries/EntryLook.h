#pragma once

#include "qel/gameplay/shared/entries/EntryRow.h"

// Shows an entry on a copy of a template, as far as that has these parts: "icon", "txt_name", "txt_status", "lock"
// (with "txt_level"), "mark" (with "txt_mark"), "arrow" and "red_point". What is named "face" turns grey while it is
// locked or rests.
void showEntry(Node* node, const EntryRow& row, const EntryState& state);
