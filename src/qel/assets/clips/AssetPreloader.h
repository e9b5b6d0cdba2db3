#pragma once

#include "foundation/dunmar/TaskBuilder.h"

// Does what the preload words of tasks ask for: afterwards the pictures and clips are in memory.
class AssetPreloader : public dunmar::AssetLoader {
 public:
  // Every file is looked up in the language in force anyway.
  std::string identifyLanguageFile(const std::string& file) override { return file; }
  bool addImage(const std::string& file) override;
  void addImageAsync(const std::string& file, Callback<void(bool isLoaded)> done) override;
  void addSpriteFrames(const std::string& file) override;
  // "asset/anim/login.mclib"
  void addMovieClipLibrary(const std::string& file) override;
};
