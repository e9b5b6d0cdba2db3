// Draws every view, or those that are named, as the veteran sees them, and contact sheets of the pictures. See
// tools/screens.
#include <algorithm>
#include <cstdio>
#include <filesystem>

#include "engine/files/Files.h"
#include "engine/nodes/Image.h"
#include "engine/nodes/Text.h"
#include "engine/stage/Stage.h"
#include "foundation/Format.h"
#include "tests/tour/ViewTour.h"
#include "vosk/ModuleRecord.h"

namespace fs = std::filesystem;

namespace {

// A sheet holds 3 by 3 pictures. main cuts the list into parts of that size, and writeSheet relies
// on it.
constexpr size_t kColumns = 3, kRows = 3;
constexpr int kSheetWidth = 2048, kSheetHeight = 1280;
constexpr float kCaptionHeight = 20, kMargin = 3;

// Both sides use this name: writePictures saves a picture under it, and createCell loads it again.
std::string fileOf(std::string_view view) { return StringFormat("{}.png", view); }

Ref<Node> createCell(std::string_view view, Size size) {
  auto cell = make<Node>();
  auto picture = make<Image>(fileOf(view));
  // The smaller ratio wins, so the whole picture fits and keeps its shape. In a cell of 682 by
  // 426, a picture of 1136 by 640 could be scaled by 0.595 for the width or 0.630 for the height,
  // and gets 0.595.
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

bool isPopup(std::string_view name) {
  // The list of modules ends with a null pointer. A name that no module has counts as no popup.
  for (auto module = kAllModules; *module; ++module)
    for (const ModuleRecord::View& view : (*module)->views)
      if (view.name == name) return view.isPopup;
  return false;
}

// Draws each view, and what its other tabs show. Returns the pictures' names, such as "shopView" and "shopView-2", or
// none if a picture can't be written.
std::vector<std::string> writePictures(std::span<const std::string_view> views, Size window, const fs::path& folder) {
  ViewTour tour(window);
  std::vector<std::string> names;
  // Waits until the view has settled, then saves it. Greetings are closed only for views that
  // aren't popups themselves.
  const auto shoot = [&](std::string_view view, const std::string& name) {
    tour.letSettle(1.6);
    if (!isPopup(view)) tour.closeGreetings();
    names.push_back(name);
    return Stage::saveScreenshot((folder / fileOf(name)).string());
  };
  for (std::string_view view : views) {
    // Each view starts from home, so that what the previous one left open doesn't show in its
    // pictures.
    tour.goHome();
    tour.open(view, tour.makeSample(view));
    if (!shoot(view, std::string(view))) return {};
    const std::vector<Vec2> tabs = ViewTour::findTabs();
    // Starts at 1 because the first tab is already in the view's own picture. The number in the
    // name counts from one, so tabs[1] gives "shopView-2". A tab that can't be tapped is passed
    // over, while a picture that can't be saved ends everything.
    for (size_t i = 1; i < tabs.size(); ++i)
      if (ViewTour::tapTab(tabs[i]) && !shoot(view, StringFormat("{}-{}", view, i + 1))) return {};
  }
  return names;
}

bool writeSheet(std::span<const std::string> views, const fs::path& file) {
  auto sheet = make<Panel>();
  sheet->setBackgroundColor({24, 26, 34});
  Stage::replaceScene(sheet);
  Stage::step(0);
  const Size window = Stage::getWindowSize(), size{window.width / kColumns, window.height / kRows};
  sheet->setContentSize(window);
  for (size_t i = 0; i < views.size(); ++i) {
    Ref<Node> cell = createCell(views[i], size);
    // Heights count from the bottom, so rows are turned round to begin at the top: picture 0 gets
    // row 2, picture 4 the middle, picture 8 row 0 at the right. A tenth picture would make the
    // unsigned row wrap round.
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
    // Only two numbers of at least 100 count as a size. Anything else, even "50x50", is taken for
    // the name of a view or module.
    if (std::sscanf(arguments[i], "%fx%f", &size.width, &size.height) == 2 && std::min(size.width, size.height) >= 100)
      window = size;
    else
      words.emplace_back(arguments[i]);
  }
  const std::vector<std::string_view> views = ViewTour::findViews(words);
  if (views.empty()) return std::fputs("No view or module has such a name.\n", stderr), 2;

  fs::create_directories(folder);
  // The tour lives only inside this call, so it is gone before the stage for the sheets opens
  // below with another size.
  const std::vector<std::string> pictures = writePictures(views, window, folder);
  if (pictures.empty()) return 1;
  // The sheets load the pictures from the folder in which the game looks for downloaded ones.
  Files::setRoots("assets", folder.string());
  Stage::open({StageBack::kMemory, kSheetWidth, kSheetHeight});
  int sheets = 0;
  // The last sheet takes what is left: 20 pictures give sheets of 9, 9 and 2. The number is raised
  // before it is used, so the first file is _sheet01.png.
  for (size_t first = 0; first < pictures.size(); first += kColumns * kRows)
    if (!writeSheet(std::span(pictures).subspan(first, std::min(kColumns * kRows, pictures.size() - first)),
                    folder / StringFormat("_sheet{:02}.png", ++sheets)))
      return 1;
  Stage::close();
  std::printf("%zu views and %d sheets (_sheet01.png...) in %s\n", views.size(), sheets, folder.c_str());
}
