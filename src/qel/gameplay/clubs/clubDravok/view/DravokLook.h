#pragma once

#include <string_view>

#include "foundation/Value.h"

class Node;
class ViewPart;

namespace DravokLook {

// On a cell with "icon", which the bare icon fills, and "txt_amount".
void showReward(ViewPart& screen, Node* cell, const Value& reward, std::string_view amount);

}  // namespace DravokLook
