#include "engine/drawing/Fonts.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include <fcntl.h>
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <cstring>
#include <filesystem>
#include <map>
#include <span>
#include <unordered_map>

#include "engine/files/Files.h"
#include "engine/nodes/Text.h"
#include "foundation/Log.h"

namespace {

constexpr size_t kMostGlyphBytes = 2 << 20;  // for each font

FT_Library library() {
  static FT_Library shared = [] {
    FT_Library made = nullptr;
    FT_Init_FreeType(&made);
    return made;
  }();
  return shared;
}

// The opened font files, mapped into memory. They stay open, since there are few, and only the parts that are read take
// memory.
std::map<std::string, std::span<FT_Byte>>& fontFiles() {
  static auto& shared = *new std::map<std::string, std::span<FT_Byte>>;
  return shared;
}

std::span<FT_Byte> mapFile(const std::string& path) {
  const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
  if (file < 0) return {};
  struct stat about = {};
  void* bytes =
      fstat(file, &about) == 0 ? mmap(nullptr, size_t(about.st_size), PROT_READ, MAP_PRIVATE, file, 0) : MAP_FAILED;
  close(file);
  if (bytes == MAP_FAILED) return {};
  return {static_cast<FT_Byte*>(bytes), size_t(about.st_size)};
}

// Returns the letter with all that lies within `radius` pixels of it. How much of a pixel the letter covers tells how
// far its edge reaches into that pixel, so the new edge is as smooth as the old one.
Glyph grow(const Glyph& letter, float radius) {
  if (letter.cover.empty()) return {};
  const int reach = int(std::ceil(radius));
  Glyph grown{letter.left - reach, letter.top + reach, letter.width + 2 * reach, letter.height + 2 * reach, {}};

  // The rows of `source` and `most` have the same width, so that one offset moves all pixels, eight at a time.
  using Covers = int16_t __attribute__((vector_size(16)));
  constexpr int kAtOnce = 8;
  constexpr int16_t kNothing = INT16_MIN / 2;
  std::vector<int16_t> source(size_t(grown.width) * letter.height + kAtOnce, kNothing);
  std::vector<int16_t> most(size_t(grown.width) * (grown.height + 1) + kAtOnce, 0);
  for (int y = 0; y < letter.height; ++y) {
    for (int x = 0; x < letter.width; ++x) {
      if (uint8_t cover = letter.cover[y * letter.width + x]) source[y * grown.width + x] = cover;
    }
  }
  for (int dy = -reach; dy <= reach; ++dy) {
    for (int dx = -reach; dx <= reach; ++dx) {
      float spare = std::min(radius - std::sqrt(float(dx * dx + dy * dy)), 1.f);
      if (spare <= -1) continue;
      int16_t* to = most.data() + (dy + reach) * grown.width + dx + reach;
      for (size_t i = 0; i + kAtOnce <= source.size(); i += kAtOnce) {
        Covers reached, before;
        std::memcpy(&reached, &source[i], sizeof reached);
        std::memcpy(&before, to + i, sizeof before);
        reached += int16_t(spare * 255);
        reached = reached > before ? reached : before;
        std::memcpy(to + i, &reached, sizeof reached);
      }
    }
  }
  grown.cover.resize(size_t(grown.width) * grown.height);
  for (size_t i = 0; i < grown.cover.size(); ++i) grown.cover[i] = uint8_t(std::min<int>(most[i], 255));
  return grown;
}

class FaceFont : public Font {
 public:
  // `boldness` tells how much thicker the strokes get, in fractions of the font size.
  FaceFont(FT_Face face, float boldness) : _face(face), _boldness(boldness) {}
  ~FaceFont() override { FT_Done_Face(_face); }

  float getAdvance(char32_t letter) const override {
    auto [found, isNew] = _advances.try_emplace(letter, 0.f);
    if (isNew && FT_Load_Char(_face, letter, FT_LOAD_NO_SCALE) == 0) {
      found->second = float(_face->glyph->metrics.horiAdvance) / _face->units_per_EM;
    }
    return found->second;
  }

  const Glyph& getGlyph(char32_t letter, float pixelSize, int phase, float outline) const override {
    Key key{letter, uint32_t(std::lround(pixelSize * 64)), uint16_t(std::lround(outline * 64)), uint16_t(phase)};
    if (auto found = _glyphs.find(key); found != _glyphs.end()) return found->second;
    if (_glyphBytes > kMostGlyphBytes) {
      _glyphs.clear();
      _glyphBytes = 0;
    }
    Glyph glyph = render(key);
    _glyphBytes += sizeof(Glyph) + glyph.cover.size();
    return _glyphs[key] = std::move(glyph);
  }

 private:
  struct Key {
    char32_t letter;
    uint32_t size;  // 64ths of a pixel, as FreeType counts
    uint16_t outline, phase;
    friend bool operator==(const Key&, const Key&) = default;
  };
  struct KeyHash {
    size_t operator()(const Key& key) const {
      return ((size_t(key.letter) * 0x9E3779B1u ^ key.size) * 0x85EBCA6Bu ^ key.outline << 2 ^ key.phase) * 0xC2B2AE35u;
    }
  };

  Glyph render(const Key& key) const {
    if (key.outline > 0) return grow(getGlyph(key.letter, key.size / 64.f, key.phase, 0), key.outline / 64.f);
    FT_Set_Char_Size(_face, 0, FT_F26Dot6(key.size), 72, 72);
    // Light hinting sets the letters onto whole rows and leaves their widths alone.
    if (FT_Load_Char(_face, key.letter, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP) != 0) return {};
    FT_GlyphSlot slot = _face->glyph;
    if (slot->format != FT_GLYPH_FORMAT_OUTLINE) return {};
    FT_Pos thicker = std::lround(key.size * _boldness);
    if (thicker > 0) FT_Outline_Embolden(&slot->outline, thicker);
    FT_Outline_Translate(&slot->outline, key.phase * 16 - thicker / 2, -thicker / 2);
    if (FT_Render_Glyph(slot, FT_RENDER_MODE_NORMAL) != 0) return {};

    Glyph glyph{slot->bitmap_left, slot->bitmap_top, int(slot->bitmap.width), int(slot->bitmap.rows), {}};
    glyph.cover.resize(size_t(glyph.width) * glyph.height);
    for (int y = 0; y < glyph.height; ++y) {
      std::copy_n(slot->bitmap.buffer + y * slot->bitmap.pitch, glyph.width,
                  glyph.cover.data() + size_t(y) * glyph.width);
    }
    return glyph;
  }

  FT_Face _face;
  float _boldness;
  mutable std::unordered_map<char32_t, float> _advances;
  mutable std::unordered_map<Key, Glyph, KeyHash> _glyphs;
  mutable size_t _glyphBytes = 0;
};

// Used if there is no font at all: texts have a plausible size but are invisible.
class NoFont : public Font {
 public:
  float getAdvance(char32_t letter) const override { return letter < 0x2E80 ? 0.55f : 1.f; }
  const Glyph& getGlyph(char32_t, float, int, float) const override {
    static const Glyph nothing;
    return nothing;
  }
};

struct Fonts {
  std::map<std::string, std::string, std::less<>> styles{{"content", ""}, {"primary", ""}, {"secondary", ""}};
  std::map<std::string, Ref<Font>, std::less<>> loaded;
  std::string language = "ZH_CN";
};

Fonts& fonts() {
  static Fonts& shared = *new Fonts;
  return shared;
}

namespace fs = std::filesystem;

// Searches the usual folders for a font that has Chinese, Japanese and Latin letters. Returns an empty path if there is
// none.
std::string findSystemFont(bool isBold) {
  const char* home = std::getenv("HOME");
  const std::string folders[] = {
      "/usr/share/fonts/opentype/noto",
      "/usr/share/fonts/noto-cjk",
      "/usr/share/fonts/google-noto-cjk",
      "/usr/share/fonts",
      "/usr/local/share/fonts",
      std::string(home ? home : "") + "/.local/share/fonts",
      "/System/Library/Fonts",
      "C:/Windows/Fonts",
  };
  const char* const bold[] = {"NotoSansCJK-Bold.ttc", "NotoSansCJKsc-Bold.otf", "Hiragino Sans GB.ttc", "msyhbd.ttc"};
  const char* const regular[] = {"NotoSansCJK-Regular.ttc", "NotoSansCJKsc-Regular.otf", "Hiragino Sans GB.ttc",
                                 "msyh.ttc"};
  std::error_code problem;
  for (const std::string& folder : folders) {
    for (const char* name : isBold ? bold : regular) {
      std::string path = folder + "/" + name;
      if (fs::exists(path, problem)) return path;
    }
  }
  return {};
}

FT_Face openFace(const std::string& path, int index) {
  std::span<FT_Byte>& file = fontFiles()[path];
  if (file.empty()) file = mapFile(path);
  FT_Face face = nullptr;
  if (FT_New_Memory_Face(library(), file.data(), FT_Long(file.size()), index, &face) != 0) return nullptr;
  return face;
}

// Opens the face for the current language, or the first one if the file has none for it. A collection holds the same
// letters as each language writes them, and all once more with Latin letters of one width ("Noto Sans Mono CJK JP").
// Opening a face takes long, so the search begins at the one that was found last.
FT_Face openFaceOfLanguage(const std::string& path) {
  static int lastIndex = 0;
  const std::string_view wanted = fonts().language == "JA"      ? " Sans CJK JP"
                                  : fonts().language == "ZH_TW" ? " Sans CJK TC"
                                                                : " Sans CJK SC";
  for (int tried = 0, count = lastIndex + 1; tried < count; ++tried) {
    const int index = (lastIndex + tried) % count;
    FT_Face face = openFace(path, index);
    if (!face) continue;
    if (face->family_name && std::string_view(face->family_name).ends_with(wanted)) return lastIndex = index, face;
    count = int(face->num_faces);
    FT_Done_Face(face);
  }
  return openFace(path, 0);
}

Ref<Font> openFallback(bool isBold) {
  std::string path = findSystemFont(isBold);
  FT_Face face = path.empty() ? nullptr : openFaceOfLanguage(path);
  if (face) return make<FaceFont>(face, isBold ? 0.f : 0.02f);
  logError(
      "no font with Chinese, Japanese and Latin letters found: texts stay invisible. Install \"fonts-noto-cjk\", or "
      "put a font "
      "file into assets/font/ and name it with setFontFile");
  return make<NoFont>();
}

Ref<Font> openFont(const std::string& file, bool isBold) {
  std::string path = file.empty() ? "" : Files::find(file);
  if (!path.empty()) {
    if (FT_Face face = openFace(path, 0)) return make<FaceFont>(face, 0.f);
    logWarning("{}: this is no font that can be read; the fallback font serves instead", path);
  }
  return Font::get(isBold ? "fallback bold" : "fallback");
}

}  // namespace

Ref<Font> Font::get(std::string_view name) {
  Fonts& shared = fonts();
  if (auto found = shared.loaded.find(name); found != shared.loaded.end()) return found->second;

  Ref<Font> font;
  if (name == "fallback" || name == "fallback bold") {
    font = openFallback(name == "fallback bold");
  } else {
    auto style = shared.styles.find(name);
    std::string file = style != shared.styles.end() ? style->second : std::string(name);
    // Body texts are lighter than names, numbers and buttons.
    bool isBold = name != "content" && file != shared.styles["content"];
    font = openFont(file, isBold);
  }
  return shared.loaded[std::string(name)] = font;
}

void Font::letGoOfFiles() {
  for (const auto& [path, file] : fontFiles()) madvise(file.data(), file.size(), MADV_DONTNEED);
}

void setFontFile(std::string_view style, std::string_view file) {
  Fonts& shared = fonts();
  shared.styles[std::string(style)] = file;
  shared.loaded.clear();
}

void setTextLanguage(std::string_view language) {
  fonts().language = language;
  fonts().loaded.clear();
}
