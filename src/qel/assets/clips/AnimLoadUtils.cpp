/*
 * Finds the picture sheets of a skeleton and loads them, at once or in the background, before the
 * skeleton itself is created. Every way starts at `findSheets`, which asks a manifest that is read
 * once and kept. In the background each sheet is added when its picture has come, and a shared
 * counter tells when the last one is there.
 */
#include "qel/assets/clips/AnimLoadUtils.h"

#include <filesystem>

#include "database/DataReader.h"
#include "engine/anim/Skeleton.h"
#include "engine/drawing/Picture.h"
#include "engine/files/Files.h"
#include "foundation/Json.h"

namespace AnimLoadUtils {
namespace {

constexpr std::string_view kFolder = "asset/anim/", kSkeletonEnding = ".skel", kSheetEnding = ".plist";

// A missing file counts as an empty manifest, so that skeletons fall back to the sheet of their
// own name.
const Value& readManifest() {
  static const Value manifest = [] {
    std::filesystem::path file =
        std::filesystem::absolute(DataReader::getDBFilePath()).replace_filename("AnimMainfest.json");
    return parseJson(Files::readText(file.string()).value_or("{}"));
  }();
  return manifest;
}

std::string pathOf(std::string_view skeletonFile) { return std::string(kFolder) + std::string(skeletonFile); }

// Cuts by length alone, so the sheet's name must end in ".plist": "asset/anim/H026.plist" becomes
// "asset/anim/H026.png".
std::string pictureOf(const std::string& sheet) { return sheet.substr(0, sheet.size() - kSheetEnding.size()) + ".png"; }

// Reads the skeleton's data, which stay in memory from then on.
void registerSkeleton(std::string_view skeletonFile) { Skeleton::create(pathOf(skeletonFile)); }

// A load in the background. `missing` counts the sheets that haven't come yet.
struct Load : Object {
  size_t missing = 0;
  std::vector<Ref<Picture>> held;
  Callback<void()> done;
};

}  // namespace

std::vector<std::string> findSheets(std::string_view skeletonFile) {
  std::vector<std::string> sheets;
  if (const Value& listed = readManifest()[skeletonFile]) {
    for (const Value& sheet : listed.items()) sheets.push_back(sheet.asText());
    return sheets;
  }
  if (!skeletonFile.ends_with(kSkeletonEnding)) return sheets;
  std::string own =
      pathOf(skeletonFile.substr(0, skeletonFile.size() - kSkeletonEnding.size())) + std::string(kSheetEnding);
  if (Files::exists(own)) sheets.push_back(own);
  return sheets;
}

void preLoadSkeletonAnimation(std::string_view skeletonFile) {
  for (const std::string& sheet : findSheets(skeletonFile)) Pictures::addSheet(sheet);
  registerSkeleton(skeletonFile);
}

void loadInBackground(std::string_view skeletonFile, Callback<void()> done) {
  std::vector<std::string> sheets = findSheets(skeletonFile);
  if (sheets.empty()) return done();
  auto load = make<Load>();
  // Holds the full count before the first request, since a picture that came at once would
  // otherwise bring it to zero too early.
  load->missing = sheets.size();
  load->done = std::move(done);
  for (const std::string& sheet : sheets)
    Pictures::getAsync(pictureOf(sheet), [load, sheet](const Ref<Picture>& picture) {
      load->held.push_back(picture);
      Pictures::addSheet(sheet);
      if (--load->missing == 0) load->done();
    });
}

void asyncLoadSkeletonAnimation(std::string_view skeletonFile, Callback<void(const std::string&)> handler) {
  static int latest = 0;
  // The number is taken at the call. If call 2 follows while call 1 still loads, 1 no longer
  // equals `latest`, so the first call only adds its sheets. The name is copied, as the caller's
  // view may be gone by then.
  loadInBackground(skeletonFile, [number = ++latest, file = std::string(skeletonFile), handler] {
    if (number != latest) return;
    registerSkeleton(file);
    handler(pathOf(file));
  });
}

}  // namespace AnimLoadUtils
