#pragma once

#include <string>
#include <string_view>

#include "foundation/Value.h"

// A text with placeholders: "${name}" is replaced by the value `name`, "${linear:Damage}" by what the function `linear`
// returns for the value `Damage`. Placeholders without a value stay, so that another pass can fill them.
class TextTemplate {
 public:
  explicit TextTemplate(std::string text) : _text(std::move(text)) {}

  // Returns the text with all values filled in. `more` holds the functions, or further values.
  std::string stringify(const Value& values, const Value& more = {}) const;

 private:
  std::string _text;
};
