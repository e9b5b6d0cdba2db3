#pragma once

#include <string_view>

#include "vosk/Injectable.h"

class Node;

// Builds views from their layout files; the game maps its own.
class ViewFactoryAdapter : public Injectable {
 public:
  virtual Ref<Node> createViewByResourceId(std::string_view layout) = 0;
};
