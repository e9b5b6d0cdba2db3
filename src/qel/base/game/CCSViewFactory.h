#pragma once

#include "vosk/ViewFactoryAdapter.h"

// Builds views from the layouts in assets/.
class CCSViewFactory : public ViewFactoryAdapter {
 public:
  Ref<Node> createViewByResourceId(std::string_view layout) override;
};
