#pragma once

#include "engine/drawing/Picture.h"
#include "engine/nodes/Node.h"

// A picture on the stage, plain or as a nine-slice frame. Anchored at its centre.
class Image : public Node {
 public:
  Image();
  explicit Image(std::string_view pictureName);

  // Takes the new picture's size unless the size is fixed. False when there is no such picture: the
  // image then shows nothing.
  bool setPicture(std::string_view name);
  void setPicture(const Ref<Picture>& picture);
  const Ref<Picture>& getPicture() const { return _picture; }
  const std::string& getPictureName() const { return _pictureName; }
  // Size set by code wins over the picture's from now on.
  void setContentSize(Size size) override;
  void setSizeFixed(bool fixed) { _sizeFixed = fixed; }
  // Stretched middle: x, y, width, height from the picture's top left. An empty box leaves it to the picture.
  void setCapInsets(const Rect& cap);
  // Those set by code, or what the picture itself knows.
  const Rect& getCapInsets() const;
  void setFlipped(bool x, bool y);

 protected:
  void draw(Painter& painter) override;
  Ref<Node> createClone() const override;
  void copyTo(Node& copy) const override;

 private:
  Ref<Picture> _picture;
  std::string _pictureName;
  Rect _cap;
  bool _flipX = false, _flipY = false, _sizeFixed = false;
};

// A picture of which 0 to 100 percent shows around its centre.
class RadialImage : public Image {
 public:
  using Image::Image;
  void setPercent(float percent);
  float getPercent() const { return _percent; }
  void setClockwise(bool clockwise);

 protected:
  void draw(Painter& painter) override;
  Ref<Node> createClone() const override;
  void copyTo(Node& copy) const override;

 private:
  float _percent = 100;
  bool _clockwise = true;
};

// A box with an optional background colour or picture; may cut its children at its edges.
class Panel : public Image {
 public:
  Panel();
  explicit Panel(Size size);
  void setBackgroundColor(Color color);
  void setClipping(bool clipping);

 protected:
  void draw(Painter& painter) override;
  bool isClipping() const override { return _clipping; }
  Ref<Node> createClone() const override;
  void copyTo(Node& copy) const override;

 private:
  Color _background{0, 0, 0, 0};
  bool _clipping = false;
};

// Cuts its children with a picture's alpha (a masked portrait), or shows all but the picture (a hole
// in a dark layer).
class Mask : public Node {
 public:
  Mask(std::string_view pictureName, bool inverted = false);
  // The picture's size and place in this node; the picture is centred at the place.
  void setHole(Vec2 center, Size size);
  const Ref<Picture>& getPicture() const { return _picture; }

 protected:
  void draw(Painter& painter) override;
  void drawAfter(Painter& painter) override;

 private:
  Ref<Picture> _picture;
  Vec2 _center;
  Size _holeSize;
  bool _inverted;
};
