#pragma once

#include <optional>
#include <string>
#include <vector>

#include "foundation/Value.h"

class DebugBox;

// An entry of the console: a form, and what is done with its values.
struct DebugViewTemplate {
  struct Element {
    // A field without a name is only a note.
    std::string name, title;
    // The title in English, if `title` is in another language.
    std::string meaning;
    // The value that the field starts with. If it is a number, only numbers are accepted.
    Value byDefault;
    bool isInput = true;
  };

  std::string name;
  // The operation that the server is asked for. Not used if there is an `onClick`.
  std::optional<int> _opType;
  std::vector<Element> _viewConfig;
  Callback<void(DebugBox& box, const Value& data)> onClick;
  // Called when the server has carried out the operation.
  Callback<void(DebugBox& box)> _callback;
  bool needsPlayer = true;
};

struct DebugGroup {
  std::string name;
  std::vector<DebugViewTemplate> entries;
};

// These functions make the groups. Each stands in a file of its own in entries/.
std::vector<DebugGroup> makeServerEntries();
DebugGroup makeGuideEntries();
DebugGroup makeToolEntries();
DebugGroup makeDatasetEntries();
DebugGroup makeInspectorEntries();
