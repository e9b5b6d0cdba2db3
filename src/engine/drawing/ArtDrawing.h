#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/Geometry.h"

// How one picture differs from the others that are made from the same drawing.
struct ArtChoice {
  Color tint;
  // Whose picture it is; decides what is picked among a drawing's alternatives.
  std::string name;
};

// A drawing of assets/art/ as SVG text, with the choice's colours and parts. Nothing, and a log line, when
// it is missing or broken.
//
// Drawings are plain SVG files in their own blue; these colours are replaced by shades of the tint:
//   #4a8fe8 as it is, #8fc3ff light, #dff0ff pale, #2b5fb8 dark, #16305f deep
// and these, in people, by the model's own: skin #fbdcc0, hair #6b4226, eyes #3f9b7c, clothes #d6453d,
// trim #ffd766, each with a light and a dark shade. Of the groups inside `<g id="pick-hair">` one stays,
// by the name.
// `view`: the id of a rectangle that the picture is cut to.
std::optional<std::string> makeArt(std::string_view drawing, std::string_view view, const ArtChoice& choice);
