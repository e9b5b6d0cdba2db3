#include "engine/anim/ModelLook.h"

#include <cctype>
#include <iterator>

#include "foundation/EventType.h"

namespace {

constexpr uint32_t kSkins[] = {0xFBDCC0, 0xF5C9A4, 0xE9B184, 0xC98A5E, 0x94603F};
constexpr uint32_t kMonsterSkins[] = {0x9DB87A, 0x8FA6B8, 0xB08FB0, 0xC7A06E};
constexpr uint32_t kHairs[] = {0x2E2A36, 0x6B4226, 0xC9822B, 0xF0D27A, 0xB23A2E, 0x3E5C9A, 0xE8E4DE, 0x7A4FA0};
constexpr uint32_t kEyes[] = {0x4A8FE8, 0x8A5A34, 0x3FB58A, 0x9A62E0, 0xD98A2B, 0x5C6B84};
// Neighbours in the list are far apart in colour.
constexpr uint32_t kCloths[] = {0xD6453D, 0x2F74C0, 0xF0A830, 0x3E9B5B, 0x8A55B8, 0x2BA6A6,
                                0xE36A9A, 0x4A5568, 0xB5622E, 0x6C8F2E, 0xF2EDE4, 0x3B3F8F};
constexpr uint32_t kTrims[] = {0xFFD766, 0xFFFFFF, 0xFF9C6E, 0x9BE3F0};

bool isDigit(char c) { return std::isdigit(static_cast<unsigned char>(c)); }

// "H026", or the whole name when it holds none.
std::string_view findModelId(std::string_view name) {
  for (size_t i = 0; i + 4 <= name.size(); ++i) {
    bool isWordStart = i == 0 || !std::isalnum(static_cast<unsigned char>(name[i - 1]));
    if (isWordStart && std::isupper(static_cast<unsigned char>(name[i])) && isDigit(name[i + 1]) &&
        isDigit(name[i + 2]) && isDigit(name[i + 3]))
      return name.substr(i, 4);
  }
  return name;
}

template <size_t N>
Color pick(const uint32_t (&colors)[N], uint64_t number) {
  return Color::hex(colors[number % N]);
}

}  // namespace

ModelLook lookOfModel(std::string_view name, std::string_view skin) {
  std::string_view id = findModelId(name);
  uint64_t hash = EventType::hashOf(id);
  // Ids that differ by one digit must differ in every bit.
  hash = (hash ^ hash >> 33) * 0xff51afd7ed558ccdull;
  hash = (hash ^ hash >> 33) * 0xc4ceb9fe1a85ec53ull;
  hash ^= hash >> 33;
  // Numbered models take the colours in turn, so that neighbours never look alike.
  uint64_t clothes = hash;
  if (id.size() == 4 && isDigit(id[3])) clothes = (id[1] - '0') * 100 + (id[2] - '0') * 10 + (id[3] - '0');
  if (!skin.empty() && skin != "skin") clothes += 1 + EventType::hashOf(skin) % (std::size(kCloths) - 1);

  ModelLook look;
  look.isMonster = id.starts_with('M');
  look.isFemale = !look.isMonster && (hash >> 8) % 5 < 2;
  look.skin = look.isMonster ? pick(kMonsterSkins, hash >> 4) : pick(kSkins, hash >> 4);
  look.hair = pick(kHairs, hash >> 12);
  look.eyes = pick(kEyes, hash >> 40);
  look.cloth = pick(kCloths, clothes);
  look.trim = pick(kTrims, hash >> 16);
  if (look.trim == look.cloth) look.trim = Color::hex(kTrims[0]);
  look.hairStyle = static_cast<int>(hash >> 20 & 255);
  look.weapon = static_cast<int>(hash >> 28 & 255);
  look.face = static_cast<int>(hash >> 36 & 255);
  look.outfit = static_cast<int>(hash >> 52 & 255);
  look.breadth = 0.9f + 0.1f * static_cast<float>((hash >> 44) % 4);
  look.height = 0.92f + 0.04f * static_cast<float>((hash >> 48) % 5);
  if (look.isFemale) look.breadth = 0.9f;
  return look;
}
