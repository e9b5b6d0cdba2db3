/*
 * Builds the tasks that load a battle's art, and picks the records for its loading screen.
 * `buildBattlePreloadTask` gathers everything into one parallel task: the fixed clips, fonts and
 * sheets first, then what the given battle adds, namely warnings, background, images, one subtask
 * for each fighter and an optional custom task. Paths are put together from bare names by a fixed
 * scheme, so the names in the lists below must match the files. `getRealBattleLoadingList` is
 * independent of this and loads nothing.
 */
#include "qel/utils/loading/LoadingTask.h"

#include "engine/anim/Skeleton.h"
#include "engine/files/Files.h"
#include "foundation/Format.h"
#include "foundation/Random.h"
#include "qel/assets/clips/AnimLoadUtils.h"
#include "qel/assets/roles/RoleFactory.h"
#include "qel/base/config/ConfigReader.h"

namespace LoadingTask {
namespace {

constexpr double kBudgetMs = 30;
// The one record that replaces the whole list when souls are shown.
constexpr const char* kSoulEntry = "Loading_HeroSoul";

// Clips that have a sheet and a picture of their own.
constexpr const char* kClipSets[] = {"zhandoucutin",  "zhandoureadygo", "zhandouko",   "lianjidapi",
                                     "miaozhun",      "zhandouxuetiao", "baoqitexiao", "jbdl",
                                     "tibudengchang", "jishanengliang"};
constexpr const char* kNumberFonts[] = {
    "zd_baoji",  "zd_buffshuzi", "zd_daojishi",     "zd_diaoxue",          "zd_gedang",
    "zd_huixue", "zd_lianjishu", "zd_nengliangshu", "zd_shanghaijiacheng", "zd_zongshanghai"};
constexpr const char* kSheets[] = {"battleUI", "battleUI2", "lang_battle"};

// Adds the three files of a clip: for "zhandouko" these are "zhandouko.mclib",
// "zhandoukoimage.plist" and "zhandoukoimage.png", all in "asset/anim/".
void addClipSet(dunmar::TaskBuilder& b, std::string_view name) {
  const std::string path = "asset/anim/" + std::string(name);
  b.ADD_MCLIB(path + ".mclib");
  b.ADD_SPRITEFRAMES(path + "image.plist");
  b.ADD_IMAGE_ASYNC(path + "image.png");
}

void addFixedResources(dunmar::TaskBuilder& b) {
  addClipSet(b, "REdonghua");
  b.ADD_MCLIB("asset/anim/dianjikapaifankui.mclib");
  addClipSet(b, "zhandoutexiao");
  addClipSet(b, "zhandoutexiaoxiugai");
  b.ADD_MCLIB("asset/anim/zhandoujiemian.mclib");
  b.ADD_SPRITEFRAMES("asset/anim/lang_zhandoujiemianimage.plist");
  b.ADD_IMAGE_ASYNC("asset/anim/lang_zhandoujiemianimage.png");
  for (const char* name : kClipSets) addClipSet(b, name);
  for (const char* font : kNumberFonts) b.ADD_IMAGE_ASYNC(StringFormat("asset/font/{}.png", font));
  for (const char* sheet : kSheets) {
    b.ADD_SPRITEFRAMES(StringFormat("asset/ui/{}.plist", sheet));
    b.ADD_IMAGE_ASYNC(StringFormat("asset/ui/{}.png", sheet));
  }
}

// A background's clip may have any number of numbered sheets, and one without a number.
void addBackgroundClip(dunmar::TaskBuilder& b, std::string_view clip) {
  // Only the part after the last underscore names the files. Without an underscore, `rfind`
  // returns `npos`, which wraps to 0 when 1 is added, so the whole name is used.
  const std::string path = "asset/anim/" + std::string(clip.substr(clip.rfind('_') + 1));
  b.ADD_MCLIB(path + ".mclib");
  auto addSheet = [&](const std::string& name) {
    if (!Files::exists(name + ".plist")) return false;
    b.ADD_SPRITEFRAMES(name + ".plist");
    if (!Files::exists(name + ".png")) return false;
    b.ADD_IMAGE_ASYNC(name + ".png");
    return true;
  };
  // Tries "image0", "image1" and so on, and stops at the first number that lacks a plist or a png.
  // Numbers must therefore have no gaps: after 0, 1 and 3, sheet 3 isn't loaded. A plist without
  // its png is still added before the loop ends.
  for (int i = 0; addSheet(StringFormat("{}image{}", path, i)); ++i) {
  }
  addSheet(path + "image");
}

}  // namespace

// The result keeps the default weight of 1, so each fighter counts the same in the progress of the
// battle's task.
Weighted buildHeroPreloadTask(std::string_view modelId) {
  const Value& model = ConfigReader::getRecordById("BattleModel", modelId);
  return {dunmar::TaskBuilder::buildParalelTask([&](dunmar::TaskBuilder& b) {
    // Reads the figure's parts, and the head for its cards, now. Otherwise they would all be read in the frame in which
    // the fighters enter.
    b.DO_ACTION([modelId = std::string(modelId), animation = model["Animation"].asText() + ".skel"] {
      // The action holds its own copies of the id and the file name, since the text behind
      // `modelId` need not live as long as the task. The skeleton that is created here isn't kept;
      // only the reading matters.
      AnimLoadUtils::preLoadSkeletonAnimation(animation);
      RoleFactory::createSkeleton(modelId);
    });
    b.ADD_IMAGE_ASYNC(RoleFactory::createRolePicPath(modelId, RolePicType::kMiddleHead));
    if (!model["Portrait"].text().empty()) b.ADD_IMAGE_ASYNC(model["Portrait"].asText());
  })};
}

Ref<dunmar::Task> buildBattlePreloadTask(const BattleResources& resources, const CustomTaskCreator& customTask) {
  Ref<dunmar::ParallelTask> task = dunmar::TaskBuilder::buildParalelTask([&](dunmar::TaskBuilder& b) {
    addFixedResources(b);
    // The levels are checked separately, so a battle with both loads both clips. Other levels add
    // nothing.
    if (resources.threatenings.count(1)) addClipSet(b, "qiangdilaixi");
    if (resources.threatenings.count(2)) addClipSet(b, "zhandouqiangdilaixi");
    const Value& background = ConfigReader::getRecordById("Background", resources.background);
    if (!background["Anime"].text().empty()) addBackgroundClip(b, background["Anime"].text());
    if (!background["BackgroundPic"].text().empty()) b.ADD_IMAGE_ASYNC(background["BackgroundPic"].asText());
    for (const std::string& image : resources.images) b.ADD_IMAGE_ASYNC(image);
    // `modelIds` is a set, so a model that several fighters share is loaded once.
    for (const std::string& model : resources.modelIds) {
      const Weighted hero = buildHeroPreloadTask(model);
      b.ADD_TASK(hero.weight, hero.task);
    }
    // The creator may return a `Weighted` without a task; then nothing is added.
    if (const Weighted custom = customTask(); custom.task) b.ADD_TASK(custom.weight, custom.task);
  });
  task->setTimeLimitation(kBudgetMs);
  return task;
}

std::vector<std::string> getRealBattleLoadingList(std::vector<std::string> loadingList, std::string_view probabilityId,
                                                  bool isSoulUnlock) {
  if (!isSoulUnlock) return loadingList;
  if (!probabilityId.empty()) {
    const Value& range = ConfigReader::getConfigValue(probabilityId);
    const int64_t draw = Random::shared().random(1, 100);
    // Both ends of the range count as a hit. With [1, 30], a draw of 30 shows the souls and a draw
    // of 31 keeps the given list.
    if (draw < range[0].asInt() || draw > range[1].asInt()) return loadingList;
  }
  return {kSoulEntry};
}

}  // namespace LoadingTask
