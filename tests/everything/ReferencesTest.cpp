#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <map>

#include "database/DataReader.h"
#include "engine/drawing/Picture.h"
#include "engine/files/Files.h"
#include "foundation/Similar.h"
#include "foundation/Split.h"
#include "tests/everything/AllTables.h"
#include "vosk/ModuleRecord.h"

namespace fs = std::filesystem;

// Follows every name that a layout, a table or a line of code uses for something that lies elsewhere.
namespace {

enum class Kind { kText, kView, kTable, kConstant, kUnlock, kSound, kLayout, kPictures, kRecord };

// A text that stands right before a name of this kind.
struct Pattern {
  std::string_view before;
  Kind kind;
};

constexpr Pattern kInLayouts[] = {
    {" file=\"", Kind::kLayout},
    {" image=\"", Kind::kPictures},
    {"\"@", Kind::kText},
};
constexpr Pattern kInData[] = {
    {"view://", Kind::kView},
    // What rewards and prices consist of.
    {"\"code\":\"", Kind::kRecord},
    {"\"id\":\"", Kind::kRecord},
};
constexpr Pattern kInCode[] = {
    {"(EVT_PUSH_VIEW, \"", Kind::kView},
    {"(EVT_SHOW_POPUP, \"", Kind::kView},
    {"(EVT_SWITCH_VIEW, \"", Kind::kView},
    {"(QEL_EVT_PUSH_VIEW, \"", Kind::kView},
    {"PopupEvent(\"", Kind::kView},
    {"Strings::get(\"", Kind::kText},
    {"Strings::newTemplate(\"", Kind::kText},
    {"\"asset/ui/", Kind::kPictures},
    {"\"view://", Kind::kView},
    {"canShow(\"", Kind::kUnlock},
    {"createView(\"", Kind::kView},
    {"getConfigValue(\"", Kind::kConstant},
    {"getCountOfRecord(\"", Kind::kTable},
    {"getDataByNameIdAndKey(\"", Kind::kTable},
    {"getDataTable(\"", Kind::kTable},
    {"getIdsByIdConditionStr(\"", Kind::kTable},
    {"getKeysOfTable(\"", Kind::kTable},
    {"getRecordById(\"", Kind::kTable},
    {"getRecordsByConditionStr(\"", Kind::kTable},
    {"isUnlock(\"", Kind::kUnlock},
    {"makeView(\"", Kind::kView},
    {"qelAudio::nameClick(\"", Kind::kSound},
    {"qelAudio::play(\"", Kind::kSound},
    {"requireDataByNameIdAndKey(\"", Kind::kTable},
    {"requireRecordById(\"", Kind::kTable},
    {"{\"viewName\", \"", Kind::kView},
};

std::vector<std::string> namesOf(const char* folder, std::string_view extension) {
  std::vector<std::string> names;
  for (const auto& entry : fs::recursive_directory_iterator(fs::path(SOURCE_DIR) / folder))
    if (entry.path().extension() == extension)
      names.push_back(entry.path().lexically_relative(fs::path(SOURCE_DIR) / folder).replace_extension().string());
  return names;
}

std::vector<std::string> viewNames() {
  std::vector<std::string> names;
  for (auto module = kAllModules; *module; ++module)
    for (const ModuleRecord::View& view : (*module)->views) names.emplace_back(view.name);
  return names;
}

std::vector<std::string> tableNames() {
  std::vector<std::string> names = namesOf("data/tables", ".csv");
  for (std::string& name : names) name = name.substr(0, name.find('.'));
  return names;
}

class References {
 public:
  References() {
    Files::setRoots(SOURCE_DIR "/assets", "");
    _known[Kind::kText] = {"text", DataReader::getKeysOfTable("Text_EN")};
    _known[Kind::kTable] = {"table", tableNames()};
    _known[Kind::kConstant] = {"record of ConfigValue", DataReader::getKeysOfTable("ConfigValue")};
    _known[Kind::kUnlock] = {"record of UnlockSystem", DataReader::getKeysOfTable("UnlockSystem")};
    _known[Kind::kRecord].what = "record of any table";
    for (const std::string& table : listAllTables())
      if (table != "Text_EN")
        for (const std::string& id : DataReader::getKeysOfTable(table)) _known[Kind::kRecord].names.push_back(id);
    _known[Kind::kSound] = {"record of Sound", DataReader::getKeysOfTable("Sound")};
    _known[Kind::kLayout] = {"layout", namesOf("assets/ui", ".xml")};
    _known[Kind::kView] = {"view", viewNames()};
    // No view has this name. The embattle screen gets it as its `viewName` to show a single team.
    _known[Kind::kView].names.push_back("SpStageTeamView");
    // A picture without a file gets a drawing, so only names that look misspelt are reported.
    _known[Kind::kPictures] = {"picture", {}, true};
    for (const char* extension : {".svg", ".png", ".jpg"})
      for (const std::string& name : namesOf("assets/ui", extension)) _known[Kind::kPictures].names.push_back(name);
  }

  template <size_t N>
  void follow(const char* folder, std::initializer_list<std::string_view> extensions, const Pattern (&patterns)[N]) {
    eachLine(folder, extensions, [&](const std::string& line, const std::string& place) {
      for (const Pattern& pattern : patterns) followIn(line, pattern, place);
    });
  }

  std::string problems;

 private:
  struct Known {
    std::string what;
    std::vector<std::string> names;
    bool mayBeMissing = false;
  };

  // Calls the function with each line that isn't a comment, and with its file and number.
  template <class Function>
  static void eachLine(const char* folder, std::initializer_list<std::string_view> extensions, Function function) {
    for (const auto& entry : fs::recursive_directory_iterator(fs::path(SOURCE_DIR) / folder)) {
      const std::string extension = entry.path().extension().string(),
                        file = entry.path().lexically_relative(SOURCE_DIR).string();
      if (std::find(extensions.begin(), extensions.end(), extension) == extensions.end()) continue;
      std::ifstream lines(entry.path());
      std::string line;
      for (int number = 1; std::getline(lines, line); ++number) {
        size_t first = line.find_first_not_of(' ');
        if (first != std::string::npos && line.compare(first, 2, "//") != 0)
          function(line, file + ":" + std::to_string(number));
      }
    }
  }

  void followIn(const std::string& line, const Pattern& pattern, const std::string& place) {
    for (size_t at = 0; (at = line.find(pattern.before, at)) != std::string::npos;) {
      at += pattern.before.size();
      const size_t end =
          std::min(line.size(), line.find_first_of(pattern.kind == Kind::kView ? "\"'?&,;} " : "\"", at));
      std::string name = line.substr(at, end - at);
      // The code adds more to such a name, or the name is a pattern.
      if (line.compare(end, 3, "\" +") == 0 || name.find_first_of("{%") != std::string::npos || name.empty()) continue;
      if (pattern.before == "\"asset/ui/") name = "asset/ui/" + name;
      if (pattern.kind == Kind::kPictures || pattern.kind == Kind::kLayout)
        for (const std::string& one : split(name, ",")) checkFile(one, place);
      else
        check(pattern.kind, name, place);
    }
  }

  void check(Kind kind, const std::string& name, const std::string& place) {
    const Known& known = _known[kind];
    if (std::find(known.names.begin(), known.names.end(), name) != known.names.end()) return;
    if (kind == Kind::kTable && DataReader::hasTable(name)) return;
    if (known.mayBeMissing && findSimilar(name, known.names, 2).empty()) return;
    problems += "\n" + place + ": no " + known.what + " \"" + name + "\"" + didYouMean(name, known.names);
  }

  void checkFile(const std::string& name, const std::string& place) {
    if (!name.starts_with("asset/ui/") || name.back() == '/') return;
    const std::string plain = name.substr(9, name.rfind('.') - 9);
    const bool isLayout = name.ends_with(".csb") || name.find('.') == std::string::npos;
    if (isLayout || !Pictures::exists(name)) check(isLayout ? Kind::kLayout : Kind::kPictures, plain, place);
  }

  std::map<Kind, Known> _known;
};

}  // namespace

TEST(Everything, EveryReferenceLeadsSomewhere) {
  References references;
  references.follow("assets", {".xml"}, kInLayouts);
  references.follow("data", {".csv", ".json"}, kInData);
  references.follow("src", {".cpp", ".h"}, kInCode);
  references.follow("server", {".cpp", ".h"}, kInCode);
  EXPECT_TRUE(references.problems.empty()) << references.problems;
}
