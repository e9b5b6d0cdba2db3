#include <gmock/gmock.h>

#include "engine/anim/Clip.h"
#include "engine/anim/ClipLibrary.h"
#include "engine/anim/Skeleton.h"
#include "engine/files/Files.h"
#include "engine/files/XmlFile.h"
#include "engine/nodes/Image.h"
#include "foundation/Log.h"
#include "tests/engine/StageTest.h"

namespace {

// Adds the names of pictures that have no file. Drawings may stand in for scenes, for pictures of stories, and for
// those of the toolkit, whose names have no folder.
void findMissingPictures(const Node& node, std::string& missing) {
  if (const auto* image = dynamic_cast<const Image*>(&node)) {
    const std::string& name = image->getPictureName();
    if (name.find('/') != name.npos && !name.starts_with("asset/scene/") && !name.starts_with("asset/story/") &&
        !Pictures::exists(name))
      missing += name + "\n";
  }
  for (const Ref<Node>& child : node.getChildren()) findMissingPictures(*child, missing);
}

}  // namespace

TEST_F(StageTest, EveryClipAndFigureOfTheGameLoadsPlaysAndHasItsPictures) {
  std::string problems;
  setLogSink([&](LogLevel, std::string_view line) { problems += std::string(line) + "\n"; });
  ClipLibrary::forgetAll();
  for (const std::string& file : Files::list("asset/anim")) {
    if (!file.ends_with(".xml")) continue;
    std::string name = file.substr(0, file.size() - 4);
    XmlFile xml;
    ASSERT_TRUE(xml.load("asset/anim/" + file));
    if (xml.getRoot().name() == std::string_view("Skeleton")) Skeleton::create(name);
    if (xml.getRoot().name() != std::string_view("Library")) continue;
    for (const std::string& symbol : ClipLibrary::list(name)) {
      Ref<Clip> clip = Clip::create(symbol + "_" + name);
      for (int frame = 1; frame <= clip->getTotalFrames(); frame += 5) clip->stopAt(static_cast<float>(frame));
      findMissingPictures(*clip, problems);
    }
  }
  setLogSink(nullptr);
  EXPECT_EQ(problems, "");
}
