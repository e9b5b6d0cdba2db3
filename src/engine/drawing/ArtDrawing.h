#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/Geometry.h"

// How one picture differs from the others that are made from the same drawing.
struct ArtChoice {
  Color tint;
  // The name of the picture. It decides which of a drawing's alternatives is shown, and whose look people have.
  std::string name;
  std::string skin = {};  // the model's skin
  // Shown instead of the model's own, unless they are empty.
  std::string face = {}, weapon = {};
};

// Returns a drawing as SVG text, with the colours and parts of that choice. `drawing` has no ".svg" at its end; it is a
// name in assets/art/, or a path that begins with "asset/". Returns std::nullopt and logs an error if the drawing is
// missing or broken.
//
// Drawings are plain SVG files in their own blue. These colours are replaced by shades of the tint:
//   #4a8fe8 as it is, #8fc3ff light, #dff0ff pale, #2b5fb8 dark, #16305f deep
// These and their shades become the colours of the model, or others chosen by lot if the name has no model:
//   skin #fbdcc0, hair #6b4226, eyes #3f9b7c, clothes #d6453d, trim #ffd766
//
// A part with `data-for="spikes mane"` is kept only if the model's look has one of these words, or if one of them is
// the view ("whole" stands for no view). Of the groups inside `<g id="pick-sign">` one is kept, chosen by the picture's
// name.
//
// `view` is the id of a rectangle to which the picture is cut. The rectangle may also scale the picture (`data-scale`)
// and set the width of outlines.
std::optional<std::string> makeArt(std::string_view drawing, std::string_view view, const ArtChoice& choice);
