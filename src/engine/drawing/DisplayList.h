#pragma once

#include <vector>

#include "engine/drawing/DrawCommand.h"
#include "engine/drawing/Painter.h"

class PixelPicture;

// Turns what nodes draw into commands with places in screen pixels. Nothing is drawn yet: the list is compared with the
// last frame's, and only what differs is drawn.
class DisplayList : public Painter {
 public:
  // `width` and `height` are the screen's size in pixels.
  DisplayList(float pixelsPerPoint, int width, int height);

  void drawPicture(const Picture& picture, const Rect& source, const Rect& target, bool flipX, bool flipY) override;
  void drawNineSlice(const Picture& picture, const Rect& cap, const Rect& target) override;
  void fillBox(const Rect& target, Color color) override;
  void drawSector(const Picture& picture, const Rect& target, float from, float to) override;
  void pushClip(const Rect& box) override;
  void popClip() override;
  void pushMask(const Picture& picture, const Rect& target, bool inverted) override;
  void popMask() override;
  float getPixelScale() const override;
  void askFinerFrame() override { _wantsFinerFrame = true; }

  void clear();
  const std::vector<DrawCommand>& getCommands() const { return _commands; }
  bool wantsFinerFrame() const { return _wantsFinerFrame; }

 private:
  Affine toScreen() const { return _view * transform; }
  PixelTone pixelTone() const;
  void add(DrawCommand&& command);
  void addTransformed(const PixelPicture& picture, Affine toScreen, Rect part);
  void addLargeFrame(const PixelPicture& picture, const Rect& cap, const Rect& target);
  void addFill(const Rect& place, uint32_t color);
  // Sets the command's box on the screen, and its transform from there to the picture.
  static void placeTransformed(DrawCommand& command, const Affine& pictureToScreen, const Rect& part);

  Affine _view;
  float _pixelsPerPoint;
  std::vector<PixelBox> _clips;
  std::vector<DrawCommand> _masks;
  std::vector<DrawCommand> _commands;
  bool _wantsFinerFrame = false;
};
