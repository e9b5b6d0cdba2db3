#include "dev/gallery/Gallery.h"
#include "tests/support/GameTest.h"

// Its pictures in build/shots/ are what to look at after a change of anything that is drawn.
TEST_F(GameTest, TheGalleryShowsAllItsPages) {
  for (int i = 0; i < kGalleryPageCount; ++i) {
    std::string name(kGalleryPages[i].name);
    open("galleryView", Value::map({{"page", name}}));
    EXPECT_GT(node("page").getChildren().at(0)->getChildren().size(), 0u) << name;
    takePicture("gallery-" + name);
  }
}
