// A picture of every view as the veteran sees it, and contact sheets of them. See tools/screens.
#include <algorithm>
#include <cstdio>
#include <filesystem>

#include "engine/files/Files.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "engine/stage/Stage.h"
#include "foundation/Format.h"
#include "tests/tour/ViewTour.h"

namespace fs = std::filesystem;

namespace {

constexpr size_t kColumns = 3, kRows = 3;
constexpr int kSheetWidth = 2048, kSheetHeight = 1280;
constexpr float kCaptionHeight = 20, kMargin = 3;

std::string fileOf(std::string_view view) { return StringFormat("{}.png", view); }

Ref<Node> createCell(std::string_view view, Size size) {
  auto cell = make<Node>();
  auto picture = make<Image>(fileOf(view));
  picture->setScale(std::min((size.width - 2 * kMargin) / picture->getWidth(),
                             (size.height - kCaptionHeight - kMargin) / picture->getHeight()));
  picture->setPosition(size.width / 2, (size.height + kCaptionHeight) / 2);
  cell->addChild(picture);
  auto caption = make<Text>(view, 13);
  caption->setAnchorPoint({0.5f, 0.5f});
  caption->setPosition(size.width / 2, kCaptionHeight / 2 + 1);
  cell->addChild(caption);
  return cell;
}

bool writePictures(std::span<const std::string_view> views, Size window, const fs::path& folder) {
  ViewTour tour(window);
  return std::ranges::all_of(views, [&](std::string_view view) {
    tour.goHome();
    tour.open(view, tour.makeSample(view));
    tour.letSettle(1.6);
    return Stage::saveScreenshot((folder / fileOf(view)).string());
  });
}

bool writeSheet(std::span<const std::string_view> views, const fs::path& file) {
  auto sheet = make<Panel>();
  sheet->setBackgroundColor({24, 26, 34});
  Stage::replaceScene(sheet);
  Stage::step(0);
  const Size window = Stage::getWindowSize(), size{window.width / kColumns, window.height / kRows};
  sheet->setContentSize(window);
  for (size_t i = 0; i < views.size(); ++i) {
    Ref<Node> cell = createCell(views[i], size);
    cell->setPosition(size.width * static_cast<float>(i % kColumns),
                      size.height * static_cast<float>(kRows - 1 - i / kColumns));
    sheet->addChild(cell);
  }
  return Stage::saveScreenshot(file.string());
}

}  // namespace

int main(int count, char** arguments) {
  if (count < 2 || arguments[1][0] == '-') return std::fputs("screens FOLDER [WxH] [VIEW or MODULE...]\n", stderr), 2;
  const fs::path folder = fs::absolute(arguments[1]);
  Size window{1136, 640};
  std::vector<std::string> words;
  for (int i = 2; i < count; ++i) {
    Size size;
    if (std::sscanf(arguments[i], "%fx%f", &size.width, &size.height) == 2 && std::min(size.width, size.height) >= 100)
      window = size;
    else
      words.emplace_back(arguments[i]);
  }
  const std::vector<std::string_view> views = ViewTour::findViews(words);
  if (views.empty()) return std::fputs("No view or module has such a name.\n", stderr), 2;

  fs::create_directories(folder);
  if (!writePictures(views, window, folder)) return 1;
  // The sheets load the pictures as the game loads those that it has downloaded.
  Files::setRoots("assets", folder.string());
  Stage::open({StageBack::kMemory, kSheetWidth, kSheetHeight});
  int sheets = 0;
  for (size_t first = 0; first < views.size(); first += kColumns * kRows)
    if (!writeSheet(std::span(views).subspan(first, std::min(kColumns * kRows, views.size() - first)),
                    folder / StringFormat("_sheet{:02}.png", ++sheets)))
      return 1;
  Stage::close();
  std::printf("%zu views and %d sheets (_sheet01.png...) in %s\n", views.size(), sheets, folder.c_str());
}
