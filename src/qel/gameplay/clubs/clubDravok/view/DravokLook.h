#pragma once

#include <string_view>

#include "foundation/Value.h"

class Node;
class ViewPart;

namespace DravokLook {

// Shows a reward on a cell that has the parts "icon", which the icon fills, and "txt_amount".
void showReward(ViewPart& screen, Node* cell, const Value& reward, std::string_view amount);

}  // namespace DravokLook
