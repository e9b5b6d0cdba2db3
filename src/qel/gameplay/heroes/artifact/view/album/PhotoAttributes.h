#pragma once

#include <string_view>

class Node;

// What a photo gives, a row for each attribute, from the place's upper right corner down; grey for one that is locked.
void showPhotoAttributes(Node* place, std::string_view recordId, bool isUnlocked);
