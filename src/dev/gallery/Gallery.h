#pragma once

#include <string>
#include <string_view>

#include "qel/base/view/QelAreaViewMediator.h"

// A screen for developers that shows what screens are made of, in its various states:
//
//   ./play --view galleryView --data '{"page":"Icons"}' --shot icons.png
//
// A page is a function that puts things onto it, and a line in GalleryPages.cpp.
class Gallery : public QelAreaViewMediator {
 public:
  using QelAreaViewMediator::bindWidget;

  void enterWithData(const Value& data) override;

  // Adds a thing to the page. Things follow each other from left to right and from top to bottom, each with its caption
  // below.
  void put(const Ref<Node>& thing, std::string_view caption = {});
  // Adds an empty node of that size and returns it, for widgets.
  Node* makePlace(Size size, std::string_view caption = {});
  // Puts a thing into a node that `makePlace` has returned, if it needs room around itself. Returns the thing.
  static Node* addTo(Node* place, const Ref<Node>& thing, Vec2 position);
  // Opens a registered view with this data, at the top of a place of that size.
  void putView(std::string_view viewName, Size size, const Value& data);
  // Both start a new row, `beginRow` with a headline above it.
  void beginRow(std::string_view headline);
  void startRow();

 private:
  void showPage(int number);

  Node* _page = nullptr;
  Vec2 _next;
  float _rowHeight = 0;
};

struct GalleryPage {
  std::string_view name;
  void (*show)(Gallery& page);
};
extern const GalleryPage kGalleryPages[];
extern const int kGalleryPageCount;
