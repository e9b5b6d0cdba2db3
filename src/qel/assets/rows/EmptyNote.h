#pragma once

#include <string_view>

#include "qel/assets/rows/Ground.h"

class Node;

// An empty list says so: a pale picture and a line in the middle of its place. An empty text takes the note away.
void showEmptyNote(Node* place, std::string_view text, Ground ground = Ground::kLight);
