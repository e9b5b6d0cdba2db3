#include "qel/assets/clips/AssetPreloader.h"

#include "engine/anim/Clip.h"
#include "engine/drawing/Picture.h"
#include "engine/stage/Stage.h"

bool AssetPreloader::addImage(const std::string& file) { return !Pictures::get(file).empty(); }

void AssetPreloader::addImageAsync(const std::string& file, Callback<void(bool)> done) {
  // Without a window, as in tests, nobody sees the game stand still while the file is read.
  if (!Stage::hasWindow()) return done(addImage(file));
  Pictures::getAsync(file, [done](const Ref<Picture>& picture) { done(!picture.empty()); });
}

void AssetPreloader::addSpriteFrames(const std::string& file) { Pictures::addSheet(file); }

void AssetPreloader::addMovieClipLibrary(const std::string& file) {
  const size_t folder = file.rfind('/') + 1;
  Clip::loadLibrary(std::string_view(file).substr(folder, file.rfind('.') - folder));
}
