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
  std::string skin = {};  // of a model
  // In place of the model's own.
  std::string face = {}, weapon = {};
};

// A drawing of assets/art/ as SVG text, with the choice's colours and parts. Nothing, and a log line, when
// it is missing or broken.
//
// Drawings are plain SVG files in their own blue; these colours are replaced by shades of the tint:
//   #4a8fe8 as it is, #8fc3ff light, #dff0ff pale, #2b5fb8 dark, #16305f deep
// and these, in people, by the model's own: skin #fbdcc0, hair #6b4226, eyes #3f9b7c, clothes #d6453d,
// trim #ffd766, each with its shades. What has `data-for="spikes mane"` stays only when the model's look has one of
// the words, or the view is one ("whole" without a view). Of the groups inside `<g id="pick-sign">` one stays, by the
// name. A drawing outside assets/art/ is named by its path.
// `view`: the id of a rectangle that the picture is cut to; it may scale it (`data-scale`) and set the width of
// outlines.
std::optional<std::string> makeArt(std::string_view drawing, std::string_view view, const ArtChoice& choice);
