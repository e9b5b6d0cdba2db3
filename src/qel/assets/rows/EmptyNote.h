#pragma once

#include <string_view>

#include "qel/assets/rows/Ground.h"

class Node;

// Says that a list is empty: shows a pale picture and a text in the middle of its place. An empty text removes the
// note.
void showEmptyNote(Node* place, std::string_view text, Ground ground = Ground::kLight);
