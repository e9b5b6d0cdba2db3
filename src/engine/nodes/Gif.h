#pragma once

#include "engine/nodes/Image.h"

// An animated GIF, playing round and round. Its frames are read once for all that show it. A missing or
// broken file shows a stand-in that stands still.
class Gif : public Image {
 public:
  explicit Gif(std::string_view path);
  ~Gif() override;

 protected:
  void update(float seconds) override;
  Ref<Node> createClone() const override;

 private:
  std::string _path;
  Ref<class GifFrames> _frames;
  size_t _frame = 0;
  float _left = 0;
};
