#pragma once

#include <string_view>

class Node;

// Shows what a photo gives, a row for each attribute, from the place's upper right corner down. The rows are grey if
// the photo is locked.
void showPhotoAttributes(Node* place, std::string_view recordId, bool isUnlocked);
