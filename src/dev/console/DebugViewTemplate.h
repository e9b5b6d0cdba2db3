#pragma once

#include <optional>
#include <string>
#include <vector>

#include "foundation/Value.h"

class DebugBox;

// One entry of the console: a form, and what is done with its values.
struct DebugViewTemplate {
  struct Element {
    // Without a name it is a note.
    std::string name, title;
    // The title in English, where it isn't.
    std::string meaning;
    // With a number here, only numbers are taken.
    Value byDefault;
    bool isInput = true;
  };

  std::string name;
  // What the server is sent, unless there is `onClick`.
  std::optional<int> _opType;
  std::vector<Element> _viewConfig;
  Callback<void(DebugBox& box, const Value& data)> onClick;
  // Once the server has done it.
  Callback<void(DebugBox& box)> _callback;
  bool needsPlayer = true;
};

struct DebugGroup {
  std::string name;
  std::vector<DebugViewTemplate> entries;
};

// In entries/.
std::vector<DebugGroup> makeServerEntries();
DebugGroup makeGuideEntries();
DebugGroup makeToolEntries();
DebugGroup makeDatasetEntries();
DebugGroup makeInspectorEntries();
