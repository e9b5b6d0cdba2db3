#include "qel/utils/WebPictures.h"
#include "tests/support/PlayingTest.h"

class NewsTest : public PlayingTest {};

TEST_F(NewsTest, ThePlayerReadsOnePageAfterTheOther) {
  tap("entries.more");
  tap("entries.news");
  EXPECT_TRUE(playUntil([&] { return screen().find("This is the sample server") != std::string::npos; })) << screen();
  takePicture("news");
  tap("main.titles.1");
  EXPECT_NE(screen().find("WELCOME"), std::string::npos) << screen();
}

TEST(WebPictures, NamesStayInTheirFolderAndApart) {
  const std::string name = WebPictures::nameOf("http://a.example/x/..%2F..\\ban ner.png?size=2/3");
  EXPECT_EQ(name.substr(8), "-banner.png");
  EXPECT_NE(name, WebPictures::nameOf("http://b.example/x/banner.png"));
}
