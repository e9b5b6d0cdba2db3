#pragma once

#include "foundation/dunmar/TaskBuilder.h"

// Loads the pictures and clips that loading tasks name, so that they are in memory afterwards.
class AssetPreloader : public dunmar::AssetLoader {
 public:
  // Returns the name as it is, since every file is looked up in the current language anyway.
  std::string identifyLanguageFile(const std::string& file) override { return file; }
  bool addImage(const std::string& file) override;
  void addImageAsync(const std::string& file, Callback<void(bool isLoaded)> done) override;
  void addSpriteFrames(const std::string& file) override;
  // Takes the library's file: "asset/anim/login.mclib".
  void addMovieClipLibrary(const std::string& file) override;
};
