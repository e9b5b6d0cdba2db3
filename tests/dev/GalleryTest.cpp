#include <gmock/gmock.h>

#include "dev/gallery/Gallery.h"
#include "engine/stage/StageProbe.h"
#include "qel/base/scene/BaseSceneMediator.h"
#include "qel/utils/WaitingView.h"
#include "tests/support/GameTest.h"

// After a change to how something is drawn, look at the pictures that this test leaves in build/shots/.
TEST_F(GameTest, TheGalleryShowsAllItsPages) {
  restart({1136, 1200});
  for (int i = 0; i < kGalleryPageCount; ++i) {
    std::string name(kGalleryPages[i].name);
    open("galleryView", Value::map({{"page", name}}));
    step(0.9);
    EXPECT_GT(node("page").getChildren().at(0)->getChildren().size(), 0u) << name;
    EXPECT_THAT(takeComplaints(), testing::IsEmpty()) << name;
    takePicture("gallery-" + name);
  }
}

TEST_F(GameTest, TheGalleryLetsThePlayerOutOfItsWaitingOverlays) {
  open("galleryView", Value::map({{"page", "Toasts"}}));
  StageProbe::tap("btn_game_play.button");
  for (std::string style : {"loading", "tip_info", "both"}) {
    StageProbe::tap("btn_" + style + ".button");
    step(0.5);
    EXPECT_TRUE(system<WaitingView>().isVisible());
    takePicture("waiting-" + style);
    StageProbe::tapAt({568, 100});
    EXPECT_FALSE(system<WaitingView>().isVisible());
  }
}

TEST_F(GameTest, TheGallerysReplayLeadsBackToItsPage) {
  open("galleryView", Value::map({{"page", "Shared"}}));
  tap("Replay.button");
  EXPECT_EQ(scene().getViewName(), "battleScene");
  for (int i = 0; i < 300 && scene().getViewName() == "battleScene"; ++i) step(1), waitUntilAtRest();
  EXPECT_EQ(topView(), "galleryView");
}
