#pragma once

#include <string>
#include <string_view>

#include "foundation/Value.h"

// A text with placeholders: "${name}" takes a value, "${linear:Damage}" hands the value `Damage` to the
// function `linear`. What has no value stays as it is, for the next pass.
class TextTemplate {
 public:
  explicit TextTemplate(std::string text) : _text(std::move(text)) {}

  // `more` holds functions, or further values.
  std::string stringify(const Value& values, const Value& more = {}) const;

 private:
  std::string _text;
};
