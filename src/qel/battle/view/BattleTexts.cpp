#include "qel/battle/view/BattleTexts.h"

#include "foundation/Format.h"

namespace {

struct NumberLook {
  std::string_view font;
  Color top, bottom, edge;
};

// The looks of number fonts that have no painted digits.
constexpr NumberLook kLooks[] = {
    {"zd_diaoxue", Color::hex(0xffffff), Color::hex(0xffb0a0), Color::hex(0x8a1414)},           // damage
    {"zd_baoji", Color::hex(0xfff27a), Color::hex(0xff7a1a), Color::hex(0x7a1400)},             // critical
    {"zd_gedang", Color::hex(0xffffff), Color::hex(0xa9bdd8), Color::hex(0x2b3d5c)},            // blocked
    {"zd_huixue", Color::hex(0xeaffd8), Color::hex(0x5fe04a), Color::hex(0x135a14)},            // healing
    {"zd_zongshanghai", Color::hex(0xffffff), Color::hex(0xffd45c), Color::hex(0x7a3200)},      // total damage
    {"zd_lianjishu", Color::hex(0xffffff), Color::hex(0xffc23a), Color::hex(0x9a2c00)},         // combo
    {"zd_shanghaijiacheng", Color::hex(0xffffff), Color::hex(0xff9b4a), Color::hex(0x7a1e00)},  // a combo's bonus
    {"zd_buffshuzi", Color::hex(0xffffff), Color::hex(0xbfe4ff), Color::hex(0x16305f)},
    {"zd_daojishi", Color::hex(0xffffff), Color::hex(0xd6e4ff), Color::hex(0x16203c)},      // count-down
    {"zd_nengliangshu", Color::hex(0xffffff), Color::hex(0xffe27a), Color::hex(0x6a3c00)},  // energy
};

}  // namespace

Ref<Text> BattleTexts::createNumber(std::string_view font, std::string_view text, float size) {
  auto number = make<NumberText>(text, StringFormat("asset/font/{}.fnt", font), size);
  number->setFont("primary");
  number->setAnchorPoint({0.5f, 0.5f});
  for (const NumberLook& look : kLooks)
    if (look.font == font)
      number->setLook({.gradient = TextLook::Gradient{look.top, look.bottom},
                       .outline = TextLook::Outline{look.edge, size > 30 ? 4.f : 3.f}});
  return number;
}

Ref<Text> BattleTexts::createWord(std::string_view text, float size, Color color) {
  auto word = make<Text>(text, size);
  word->setFont("secondary");
  word->setAnchorPoint({0.5f, 0.5f});
  word->setLook({.color = color, .outline = TextLook::Outline{Color::hex(0x16203c), size > 26 ? 4.f : 3.f}});
  return word;
}
