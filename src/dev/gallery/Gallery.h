#pragma once

#include <string>
#include <string_view>

#include "qel/base/view/QelAreaViewMediator.h"

// Everything that screens are made of, in each of its states, to be looked at while it is being drawn:
//
//   ./play --view galleryView --data '{"page":"Icons"}' --shot icons.png
//
// A page is a function that puts things onto it, and a line in GalleryPages.cpp.
class Gallery : public QelAreaViewMediator {
 public:
  using QelAreaViewMediator::bindWidget;

  void enterWithData(const Value& data) override;

  // Things follow each other from left to right and from top to bottom, each with a caption below it.
  void put(const Ref<Node>& thing, std::string_view caption = {});
  // An empty place of that size, for widgets.
  Node* makePlace(Size size, std::string_view caption = {});
  // Into such a place, where it wants room around it.
  static Node* addTo(Node* place, const Ref<Node>& thing, Vec2 position);
  // A registered view as its opener would fill it, at the top of a place of that size.
  void putView(std::string_view viewName, Size size, const Value& data);
  // The next thing begins a row of its own, with or without a headline.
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
