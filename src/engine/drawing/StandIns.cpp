#include "engine/drawing/StandIns.h"

#include "engine/drawing/SvgPicture.h"
#include "foundation/EventType.h"
#include "foundation/Format.h"

namespace StandIns {

Ref<Picture> draw(std::string_view name) {
  constexpr std::string_view kColors[] = {"#5a7bd8", "#d8795a", "#5ab98a", "#a06ad0", "#d0a23c", "#4aa3b8"};
  std::string svg = StringFormat(
      "<svg xmlns='http://www.w3.org/2000/svg' viewBox='0 0 96 96' width='96' height='96'>"
      "<rect x='2' y='2' width='92' height='92' rx='12' fill='{}' stroke='#2b2a33' stroke-width='3'/></svg>",
      kColors[EventType::hashOf(name) % std::size(kColors)]);
  return make<SvgPicture>(name, svg, Size{96, 96});
}

Ref<Picture> drawNamedBox(std::string_view name) { return draw(name); }

}  // namespace StandIns
